/*
 * Checks both sides of the border that `isClosedPath` draws, with and without a closing slash.
 */
import { isClosedPath } from './isClosedPath';

test.each([
  '/im/communities',
  '/im/communities/channels/c1',
  '/im/channels/',
  '/im/red-packets',
  '/im/social',
  '/im/social/',
  '/im/social/shop',
  '/im/social/shop-anything',
  '/im/social/post/12',
  '/im/social/feed',
  '/im/social/notifications',
])('%s is closed', (path) => expect(isClosedPath(path)).toBe(true));

// Includes near misses: `communities-of-old` only begins like a closed area, and in `user/feed`
// the closed word comes one level too deep.
test.each([
  '/im',
  '/im/communities-of-old',
  '/im/social/favorites',
  '/im/social/followers',
  '/im/social/qr-user',
  '/im/social/user/feed',
  '/im/social/wallets',
  // Leads on to the settings' e-mail page, which works everywhere.
  '/im/social/email',
])('%s is open', (path) => expect(isClosedPath(path)).toBe(false));
