/*
 * Connects the security logic to React and draws only a notice and the signing dialog. The logic
 * is created once around the given store, started on mount, and told the current scopeKey after
 * each render; what it writes to the store reaches the pages that read it. Updates are switched on
 * only while somebody is using the app and the service offers the security centre.
 */
import '@/ui/i18n/messages/securityNotice';
import '@/ui/i18n/messages/ticketFunds';
import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import {
  getImRequestIdentitySnapshot,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { useSocialWalletAuthorization } from '@/im/session/money/useSocialWalletAuthorization';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { useT } from '@/ui/i18n/t';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { SecurityNotice } from '../kit/SecurityNotice';
import { createAccountSecurity } from './createAccountSecurity';
import type { AccountSecurityStore } from './securityCore';
import { createSecurityPorts } from './securityPorts';
import { requireSecurityIdentity } from './securitySurroundings';
import { useSecurityUpdates } from './useSecurityUpdates';

/**
 * Defined outside the component so that the hook gets the same function on each render.
 */
const requireCurrent = () => requireSecurityIdentity();

/** Runs the security centre, and shows what it asks and tells over every page. */
export function AccountSecurityRuntime({ store }: { store: AccountSecurityStore }) {
  const t = useT();
  const { uid } = useSyncExternalStore(subscribeImRequestIdentity, getImRequestIdentitySnapshot);
  const session = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionScope);
  const isActive = useIsAppActive();
  const isLocked = useAppLockStore((state) => state.isLocked);
  const { security: isOffered } = useImCapabilities();
  const authorization = useSocialWalletAuthorization({ userId: uid ?? '', requireCurrent });
  const { scopeKey } = authorization;
  // Created once, so an action under way is not lost when the component renders again. Later
  // changes of scope reach it through follow.
  const [security] = useState(() =>
    createAccountSecurity(store, createSecurityPorts(authorization)),
  );
  const { overview, visible, refresh } = useStore(store);

  // start returns the function that ends it, which React runs on unmount. This effect stands
  // before the one with follow because effects run in the order they are written.
  useLayoutEffect(() => security.start(), [security]);
  // Each drawing may come from a change of the above; it compares for itself.
  useLayoutEffect(() => {
    security.follow(scopeKey);
  });
  // All four have to hold: an identity, the app in front, no app lock and a session that has not
  // ended. A locked app is enough to stop the updates.
  const isSomebodyHere = Boolean(uid) && isActive && !isLocked && !session.terminalStatus;
  useSecurityUpdates(isSomebodyHere && isOffered, refresh);

  return (
    <>
      <SecurityNotice key={uid} unreadCount={visible ? overview?.unread : undefined} />
      <AuthorizationDialog title={t('accountSecurity.signTitle')} authorization={authorization} />
    </>
  );
}
