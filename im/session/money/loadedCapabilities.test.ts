/*
 * Checks how the last known capabilities are kept through the closed default, a missing session
 * and a change of user. The steps build on each other, because the remembered value lives in the
 * module.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { CLOSED_IM_CAPABILITIES, type ImCapabilities } from '@/im/requests/capabilityRecord';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { getLoadedImCapabilities } from './loadedCapabilities';

/**
 * Jest moves the mock above the imports and lets its factory use outside variables only if their
 * names begin with `mock`.
 */
let mockSnapshot: ImCapabilities = CLOSED_IM_CAPABILITIES;
jest.mock('@/im/requests/capabilities', () => ({
  getImCapabilitiesSnapshot: () => mockSnapshot,
}));

/**
 * Version 0 is a real answer; only null means that nothing is known.
 */
const OPEN: ImCapabilities = { ...CLOSED_IM_CAPABILITIES, governanceVersion: 0, shop: true };
const signIn = (uid: string | null) => setImRequestIdentity(uid, getWalletCoreSessionScope());

test('what is open stays open while nothing is known, but not for somebody else', () => {
  const isShopOpen = (snapshot: ImCapabilities) => {
    mockSnapshot = snapshot;
    return getLoadedImCapabilities().shop;
  };
  signIn('me');
  expect(isShopOpen(CLOSED_IM_CAPABILITIES)).toBe(false);
  expect(isShopOpen(OPEN)).toBe(true);
  expect(isShopOpen(CLOSED_IM_CAPABILITIES)).toBe(true);
  // Without a uid nobody else has come, so what was open stays.
  signIn(null);
  expect(isShopOpen(CLOSED_IM_CAPABILITIES)).toBe(true);
  signIn('me');
  expect(isShopOpen(CLOSED_IM_CAPABILITIES)).toBe(true);
  // A real answer does close the shop, unlike the default above.
  expect(isShopOpen({ ...OPEN, shop: false })).toBe(false);
  expect(isShopOpen(OPEN)).toBe(true);
  signIn('you');
  expect(isShopOpen(CLOSED_IM_CAPABILITIES)).toBe(false);
});
