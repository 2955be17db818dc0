/*
 * Joins red packets, deposits, wallet authorization and account security into the one controller
 * that a conversation or a list of packets uses. The red packet object is created once per mounted
 * component. Values that change between renders reach it through follow, and its two stores bring
 * its state back. The result is then put together at each render, with the access rules applied to
 * what the stores hold.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/redPackets';
import '@/ui/i18n/messages/socialWalletSigning';
import '@/ui/i18n/messages/ticketFunds';
import { router } from 'expo-router';
import { useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { captureError } from '@/api/log/captureError';
import { getAppApiBaseUrl } from '@/config/environment';
import { getSocialWalletNetworkPolicy } from '@/im/model/money/socialWalletPolicy';
import { redPacketApi } from '@/im/requests/money/redPackets';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';
import { useLoadedImCapabilities } from '@/im/session/money/loadedCapabilities';
import { redPacketDrafts } from '@/im/session/money/redPacketDrafts';
import { useSocialWalletAuthorization } from '@/im/session/money/useSocialWalletAuthorization';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { useTaskManager } from '@/payments/sent/useTaskManager';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { useAccountSecurityController } from '../security/useAccountSecurityController';
import { createRedPackets } from './red-packets/createRedPackets';
import type {
  ImRedPacketsController,
  ImRedPacketsOptions,
} from './red-packets/imRedPacketsController';
import { scopeChanged } from './red-packets/redPacketCore';
import { resolveRedPacketAccess } from './red-packets/redPacketSurroundings';

/** Red packets and the social wallet, as one conversation or list of packets shows them. */
export function useImRedPackets(options: ImRedPacketsOptions): ImRedPacketsController {
  // enabled becomes part of the scope key below, so switching it reaches the red packet object as
  // a change of scope.
  const { kind, targetId, enabled = true } = options;
  const capabilities = useLoadedImCapabilities();
  const { wallet: hasWallet, redPackets: hasRedPackets } = capabilities;
  const userId = useMessagingUser();
  const security = useAccountSecurityController();
  const { overview, epoch, requireAction } = security;
  const recovery = useEvmSendRecovery();
  const { enqueueTask } = useTaskManager();
  const authorization = useSocialWalletAuthorization({
    userId,
    // Compares with the live request identity, not with the held userId: during a renewal the page
    // keeps its user, but this check throws.
    requireCurrent: () => {
      if (getImRequestIdentitySnapshot().uid !== userId) throw scopeChanged();
    },
  });
  const { address, scopeKey: signerKey } = authorization;
  const access = resolveRedPacketAccess(options, capabilities);

  // The initializer runs for the first render only, so the options given here stay as they were
  // then; later values have to go through follow.
  const [redPackets] = useState(() =>
    createRedPackets({
      openApi: redPacketApi,
      baseUrl: getAppApiBaseUrl,
      drafts: redPacketDrafts,
      authorize: authorization.authorize,
      authorizeOpen: authorization.authorizeOpen,
      cancelAuthorization: authorization.cancel,
      // Wrapped, because randomUUID fails when it is called detached from crypto.
      newRequestId: () => crypto.randomUUID(),
      refreshSecurity: () => void security.refresh(),
      onError: (error, action) => captureError(error, { module: 'messages', action }),
      deposits: { authorization, beforeSend: recovery.beforeSend, enqueueTask },
    }),
  );
  const { operations, follow, end } = redPackets;
  const view = useStore(redPackets.store);
  const deposits = useStore(redPackets.deposits.store);
  // Hands end over as the cleanup instead of calling it, so it runs when the component unmounts.
  useLayoutEffect(() => end, [end]);
  // Each drawing may come from a change of these; it compares for itself.
  useLayoutEffect(() =>
    follow({
      ...access,
      scopeKey: JSON.stringify([
        getAppApiBaseUrl(),
        hasWallet,
        hasRedPackets,
        userId,
        signerKey,
        kind,
        targetId,
        enabled,
      ]),
      userId,
      address,
      kind,
      targetId,
      securityEpoch: epoch,
      isVisible: security.visible,
      requireAction,
    }),
  );

  const { config, detail, wallet, asset, records } = view;
  // It may have been opened already: the answer to that can get lost.
  useLookAgain(view.open && detail?.canClaim === true, operations.lookAtPacket);
  // Undefined until the overview has loaded. canCreate compares with true, so nothing can be
  // created before the permissions are known.
  const send = overview?.permissions.send;
  const isOpen = config?.enabled === true;
  // Needs a user, the right to send and to read, and an enabled config; a config that hasn't
  // loaded counts as closed.
  const mayCreate = Boolean(userId) && access.maySend && access.mayRead && isOpen;
  // The order of the spreads matters: the fields after them replace those of the same name from
  // the stores. Without the right to read, only packets marked scopeRestricted are left, so of
  // three records with one marked, one is shown. A balance of null means that the wallet or its
  // entry for the asset is missing, which is different from zero.
  return {
    ...view,
    ...deposits,
    ...operations,
    detail: access.mayRead || detail?.scopeRestricted ? detail : null,
    records: access.mayRead ? records : records.filter((packet) => packet.scopeRestricted),
    security: {
      overview,
      error: security.error,
      loading: security.loading,
      refresh: security.refresh,
      blockedReason: send?.reasons[0],
      openCenter: () => router.push('/config/security-account'),
    },
    authorization,
    recovery,
    networkPolicy: getSocialWalletNetworkPolicy(),
    enabled: hasRedPackets && !access.receiptsOnly && isOpen,
    walletEnabled: hasWallet,
    canCreate: mayCreate && send?.allowed === true,
    balance: wallet?.balances.find((balance) => balance.asset === asset)?.available ?? null,
  };
}

/** Also while their session is being renewed: somebody may be paying. */
function useMessagingUser(): string {
  // While a session is renewed the current id can be missing, and the last one seen stands in for
  // it.
  const current = useNativeImSelector(({ socialIdentityUid }) => socialIdentityUid);
  const [known, setKnown] = useState(current);
  // Setting state while rendering makes React render again at once; the comparison keeps that from
  // repeating forever.
  if (current && current !== known) setKnown(current);
  // With "u1" known and the current id missing, "u1" is returned; once "u2" signs in, "u2" is
  // returned in that same render.
  return current ?? known ?? '';
}
