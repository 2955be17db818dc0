import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import { useClientPlatformRuntime } from '@/features/client-platform/useClientPlatformRuntime';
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
  useClientPlatformRuntime(enabled, selectedAccount?.address, (address) =>
    selectNotificationRecipient(address, {
      selectedWallet,
      selectedAccount,
      wallets,
      accounts,
      setSelectedAccount,
    }),
  );
  useEffect(() => {
    if (!enabled) return;
    registerClientBackgroundNotificationTask().catch((error: unknown) =>
      captureError(error, { operation: 'register_background_notification_task' }),
    );
  }, [enabled]);
  return null;
}
