/*
 * Checks that hex addresses match whatever their case, that other identities match only in the
 * same case, and that empty ones don't match.
 */
import { canBootstrapNativeIm } from './walletIdentity';

const ADDRESS = `0x${'aB'.repeat(20)}`;

test.each([
  [ADDRESS, ` ${ADDRESS.toLowerCase()}`, true],
  [' GABC ', 'GABC', true],
  ['GABC', 'gabc', false],
  ['', '', false],
  [ADDRESS, undefined, false],
])('whether the identity of %s belongs to the account %s', (identity, address, isSame) => {
  expect(canBootstrapNativeIm(identity, { address })).toBe(isSame);
});
