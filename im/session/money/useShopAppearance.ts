/*
 * Gives components the shop appearance of a user from one cache that the whole app shares. The
 * cache is told the time, whether the app is active and whether the service offers appearances,
 * and loads through the shop requests. A change of the messaging identity resets it.
 */
import { useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ShopAppearance } from '@/im/model/money/shopRecords';
import { watchImCapabilities } from '@/im/requests/capabilities';
import { socialShopApi } from '@/im/requests/money/shop';
import {
  getImRequestIdentitySnapshot,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { getLoadedImCapabilities } from './loadedCapabilities';
import { ShopAppearances } from './ShopAppearances';

const appearances = new ShopAppearances({
  now: () => clock.now(),
  isActive: () => appState.current() === 'active',
  isOffered: () => getLoadedImCapabilities().shopAppearance,
  identity: getImRequestIdentitySnapshot,
  subscribe: (listener) => {
    // Both sources feed `isActive` and `isOffered`, so the cache hears when either answer may have
    // changed.
    const unsubscribes = [appState.subscribe(listener), watchImCapabilities(listener)];
    return () => {
      for (const unsubscribe of unsubscribes) unsubscribe();
    };
  },
  load: (userId, owners) => {
    // Held from the start of the load: if the identity is another by the time of a check, the load
    // fails instead of filling the cache for the wrong user.
    const identity = getImRequestIdentitySnapshot();
    const requireCurrent = () => {
      if (getImRequestIdentitySnapshot() !== identity) throw new Error('NATIVE_IM_IDENTITY_STALE');
    };
    return socialShopApi({ userId, requireCurrent }).appearance(owners);
  },
  onError: (error) => captureError(error, { module: 'social-shop', action: 'appearance' }),
});
subscribeImRequestIdentity(() => appearances.reset());

/** What somebody wears of the shop, as it changes. */
export function useShopAppearance(userId = ''): ShopAppearance {
  const subscribe = (listener: () => void) =>
    userId ? appearances.watch(userId, listener) : () => undefined;
  // React compares snapshots by identity, so `get` has to return the same object until something
  // changes, also for the empty id, which watches nothing.
  return useSyncExternalStore(subscribe, () => appearances.get(userId));
}

/** For whoever has just put on something else. */
export function invalidateShopAppearance(userId: string): void {
  appearances.invalidate(userId);
}
