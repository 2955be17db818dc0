import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import { redPacketApi } from '@/im/requests/money/redPackets';
import { socialShopApi } from '@/im/requests/money/shop';
import {
  getImRequestIdentitySnapshot,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { getLoadedImCapabilities } from '@/im/session/money/loadedCapabilities';
import { openSocialWallet } from '@/im/session/money/openSocialWallet';
import { invalidateShopAppearance } from '@/im/session/money/useShopAppearance';
import { useSocialWalletAuthorization } from '@/im/session/money/useSocialWalletAuthorization';
import { useNativeImSceneFocusEffect } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useScopedObject } from '@/im/session/useScopedObject';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { payTopup } from './payTopup';
import { pendingShopOperations } from './pendingShopOperations';
import { SocialShop } from './SocialShop';

const readUserId = () => getImRequestIdentitySnapshot().uid ?? '';

/** The shop of the current user and wallet, as one of its sections shows it. */
export function useSocialShop() {
  const currentId = useSyncExternalStore(subscribeImRequestIdentity, readUserId);
  // Nobody is signed in while a session is renewed; the page waits for the same user.
  const [heldId, setHeldId] = useState(currentId);
  const userId = currentId || heldId;
  if (userId !== heldId) setHeldId(userId);
  const requireIdentity = () => {
    if (!userId || readUserId() !== userId) throw new Error('NATIVE_IM_IDENTITY_STALE');
  };
  const readState = useNativeImStateReader();
  const authorization = useSocialWalletAuthorization({ userId, requireCurrent: requireIdentity });
  const { scopeKey, scopeForCurrent, authenticate, authorizeOpen } = authorization;
  const shop = useScopedObject(
    scopeKey,
    () =>
      new SocialShop({
        scopeKey,
        pending: pendingShopOperations,
        requireIdentity,
        scopeForCurrent,
        openShop: socialShopApi,
        readWallet: async (scope) =>
          getLoadedImCapabilities().wallet ? redPacketApi(scope).getWallet() : undefined,
        openWallet: async () => {
          const proof = await authorizeOpen();
          await openSocialWallet(redPacketApi(scopeForCurrent()), proof);
        },
        topup: (order, config, beforeSubmit) =>
          payTopup({ scopeForCurrent, authenticate }, order, config, beforeSubmit),
        invalidateAppearance: () => {
          // Chats know the user by another id than the shop does.
          for (const id of [userId, readState().payload?.userId]) {
            if (id) invalidateShopAppearance(id);
          }
        },
        now: () => clock.monotonicNow(),
        newRequestId: () => crypto.randomUUID(),
        onError: (error) => captureError(error, { module: 'social-shop', action: 'operation' }),
      }),
  );
  const state = useSyncExternalStore(shop.subscribe, shop.getState);
  // Closed together with the authorization: what that cancels then is no failure of the shop's.
  useLayoutEffect(() => shop.open(), [shop]);
  useEffect(() => {
    if (currentId) shop.refresh();
  }, [shop, currentId]);
  useEffect(
    () =>
      appState.subscribe((status) => {
        if (status !== 'active') return;
        // Whoever left the app has ended what was loading, and lost the answer to what was asked for.
        if (shop.getState().ready) shop.lookForPending().catch(() => undefined);
        else shop.refresh();
      }),
    [shop],
  );
  useNativeImSceneFocusEffect(shop.refresh);
  const { pending, ready, busy } = state;
  useLookAgain(!ready && !busy, shop.reload);
  useLookAgain(pending !== undefined && pending.kind !== 'invitation', shop.lookForPending);
  return { shop, state, authorization };
}
