/*
 * Checks which routes count as messaging and when a shown profile is the user's own.
 */
import { isCurrentNativeImProfile, isNativeImAccessRoute } from './accessRules';

// `/imports` starts with `/im` but goes on with a letter instead of a slash, so it doesn't belong.
test.each([
  ['/im', true],
  ['/im/group/g1', true],
  ['/config/profile/', true],
  ['/im/profile/', false],
  ['/imports', false],
  ['/config/profile/edit', false],
])('%s belongs to messaging: %s', (path, isAccessRoute) => {
  expect(isNativeImAccessRoute(path)).toBe(isAccessRoute);
});

describe('the profile on the screen is the own one', () => {
  // The ids agree and the addresses differ, so the unchanged profile can match by id alone.
  const shown = {
    walletIdentityStatus: 'ready',
    payload: { userId: 'u1', socialUid: 's1' },
    socialIdentityUid: 's1',
    profileAddress: '0xA',
    selectedAddress: '0xB',
  };

  // Two ids that differ settle the matter even where the addresses agree. Addresses that are both
  // empty would be equal, yet they don't count.
  test.each([
    ['by its id, whatever the addresses', {}, true],
    ['not by another id', { socialIdentityUid: 's2', selectedAddress: '0xA' }, false],
    [
      'by its address where an id is missing',
      { socialIdentityUid: null, selectedAddress: ' 0xa ' },
      true,
    ],
    [
      'not by empty addresses',
      { socialIdentityUid: '', profileAddress: '', selectedAddress: ' ' },
      false,
    ],
    ['not before the identity is ready', { walletIdentityStatus: 'loading' }, false],
  ])('%s', (_case, changes, isCurrent) => {
    expect(isCurrentNativeImProfile({ ...shown, ...changes })).toBe(isCurrent);
  });
});
