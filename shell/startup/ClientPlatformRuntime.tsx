/*
 * Joins the wallet session to the client platform hook and registers the background notification
 * task. The hook gets the selected address and a callback that settles which account a
 * notification is for, built from the wallets, accounts and call state of the current render.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import { useClientPlatformRuntime } from '@/features/client-platform/useClientPlatformRuntime';
import { useIsOnAir } from '@/features/live/useIsOnAir';
import { getNativeImMediaLeaseKind, subscribeNativeImMediaLease } from '@/im/rtc/mediaLease';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useWalletSessionActions } from '@/wallet/session/useWalletSession';
import { registerClientBackgroundNotificationTask } from './backgroundNotificationTask';
import { selectNotificationRecipient } from './selectNotificationRecipient';

/** Keeps telemetry, pushes and notifications running; draws nothing. */
export function ClientPlatformRuntime({ enabled }: { enabled: boolean }) {
  const { selectedWallet, selectedAccount } = useSelectedAccount();
  const wallets = useWalletSessionWallets();
  const accounts = useWalletSessionWalletAccounts();
  const { setSelectedAccount } = useWalletSessionActions();
  const lease = useSyncExternalStore(subscribeNativeImMediaLease, getNativeImMediaLeaseKind);
  // A lease of another kind than 'call' doesn't count as talking. While this is true, a
  // notification for another account stays pending instead of switching the account under the
  // call.
  const isTalking = useIsOnAir() || lease === 'call';
  useClientPlatformRuntime(enabled, selectedAccount?.address, (address) =>
    selectNotificationRecipient(address, {
      isTalking,
      selectedWallet,
      selectedAccount,
      wallets,
      accounts,
      setSelectedAccount,
    }),
  );
  useEffect(() => {
    if (!enabled) return;
    // The registration is kept for the process, so a remount or a second turn of enabled doesn't
    // ask the system again.
    registerClientBackgroundNotificationTask().catch((error: unknown) =>
      captureError(error, { operation: 'register_background_notification_task' }),
    );
  }, [enabled]);
  return null;
}
