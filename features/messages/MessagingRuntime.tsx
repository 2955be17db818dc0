/*
 * Connects the messaging runtime to React. Hooks read the selected account, the route, the
 * identity with its access, and the announcements; effects push them into one runtime object that
 * lives as long as the component. Nothing flows back through the effects: what is drawn depends on
 * the hooks alone, and comes to two dialogs that ask for activation and for proof of the wallet.
 */
import '@/ui/i18n/messages/messagingActivation';
import '@/ui/i18n/messages/messagingEntry';
import { usePathname } from 'expo-router';
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { useClientMessages } from '@/features/client-platform/useClientMessages';
import { isNativeImAccessRoute } from '@/im/requests/accessRules';
import { requiresNativeImUpgrade, subscribeNativeImUpgrade } from '@/im/requests/upgradeGate';
import { useNativeImIdentityAccess } from '@/im/session/identity/useNativeImIdentityAccess';
import { useNativeImWalletIdentity } from '@/im/session/identity/useNativeImWalletIdentity';
import { createNativeImRuntime } from '@/im/session/runtime';
import { useNativeImOsNotifications } from '@/im/session/unread/useNativeImOsNotifications';
import { useLegacyImHistory } from '@/im/session/useLegacyImHistory';
import { useNativeImSelector, useNativeImStore } from '@/im/session/useNativeIm';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { NativeImActivationDialog } from './activation/NativeImActivationDialog';
import { ProofCredentialDialog } from './activation/ProofCredentialDialog';

/** These pages of messaging have their own ways in. */
const WITHOUT_ACTIVATION = /^\/im\/social\/(email|wallets)/;

/** Runs messaging for the selected account, and asks the user for what that needs. */
export function MessagingRuntime() {
  const store = useNativeImStore();
  // The initializer keeps one runtime across renders, so a change of account or route doesn't
  // create another but reaches it through the effects below.
  const [runtime] = useState(() => createNativeImRuntime(store, announceActivation));
  const path = usePathname();
  // Used twice: it lets the identity hook connect the device, and it is a condition for showing
  // the activation dialog.
  const isAccessRoute = isNativeImAccessRoute(path);
  const { selectedAccount: account, selectedWallet: wallet } = useSelectedAccount();
  const identity = useNativeImWalletIdentity({ account, wallet, connectDevice: isAccessRoute });
  const access = useNativeImIdentityAccess(identity);
  const needsUpgrade = useSyncExternalStore(subscribeNativeImUpgrade, requiresNativeImUpgrade);
  const isReady = identity.status === 'ready';
  const { unreadCount: announcements } = useClientMessages({
    refreshOnClientPush: true,
    refreshOnForeground: true,
  });

  // Effects of one component run in the order they are written, layout effects before the others,
  // so on mount the runtime is started before it gets a path, an identity or announcements. The
  // arrow also returns the result of the call, which React runs as the cleanup if it is a
  // function.
  useLayoutEffect(() => runtime.start(), [runtime]);
  useLayoutEffect(() => runtime.setPath(path), [runtime, path]);
  // Passed in one call, since access was worked out from this same identity.
  useLayoutEffect(() => runtime.follow(identity, access), [runtime, identity, access]);
  useEffect(() => runtime.setAnnouncements(announcements), [runtime, announcements]);
  useNativeImOsNotifications(account?.address);
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const accountScope = identity.cacheScope ?? undefined;
  const legacyHistory = useLegacyImHistory(accountScope, userId, runtime.changeProfiles);
  useEffect(() => runtime.setLegacyHistory(legacyHistory), [runtime, legacyHistory]);

  // Has to stay below all hooks, as React needs the same ones on each render. Only the dialogs go
  // away; the effects above remain in force.
  if (needsUpgrade) return null;
  // A missing identity counts as not proved.
  const isProved = identity.identity?.ownershipVerified === true;
  // The credential dialog comes first: while it is open, this one is hidden, so they don't cover
  // each other. The excluded paths match by their beginning, so pages below /im/social/email are
  // left out as well.
  const isAsked =
    isAccessRoute && !WITHOUT_ACTIVATION.test(path) && !identity.credentialModalOpen && isReady;
  // The address is passed only once ownership is proved; until then a ready identity sets
  // needsWallet instead.
  return (
    <>
      <NativeImActivationDialog
        flow={runtime.activation}
        visible={isAsked}
        address={isProved ? identity.identity?.address : undefined}
        needsWallet={isReady && !isProved}
        verifyingWallet={identity.verifying}
        onVerifyWallet={identity.requestVerification}
      />
      <ProofCredentialDialog
        proof={identity}
        title="social.walletOwnershipVerifyTitle"
        verifying="social.messageEntryVerifying"
        failed="social.walletOwnershipVerificationFailed"
      />
    </>
  );
}

/**
 * Handed to the runtime and called outside rendering, hence the plain t and not the useT hook.
 * Without a uid the message says that it is still pending.
 */
function announceActivation(uid: string): void {
  const message = uid
    ? t('social.activationUpgradeUid', { uid })
    : t('social.activationUpgradeUidPending');
  showToast({ title: t('social.activationUpgradeSuccess'), message });
}
