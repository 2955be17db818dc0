/*
 * Compares the whole result of `parseImQrCode` for scanned texts, where null means refused.
 */
import { parseImQrCode } from './imQrCode';

// The escape %62 is decoded to b before the id is checked, while a+b becomes "a b" and fails. The
// last row would be valid once trimmed, but its length counts first.
test.each([
  [' zant-wallet://im/social/qr-user?uid=P12345678 ', { kind: 'user', uid: 'P12345678' }],
  ['zant-wallet-dev:///im/groups/join?groupId=a%62_c-1', { kind: 'group', groupId: 'ab_c-1' }],
  ['zant-wallet://im/social/qr-user?uid=p12345678', null],
  ['zant-wallet://im/social/qr-user/?uid=P12345678', null],
  ['zant-wallet://im/social/qr-user?uid=P12345678&uid=P12345678', null],
  ['zant-wallet://im/social/qr-user?uid=P12345678#a', null],
  ['zant-wallet://im/groups/join?groupId=a+b', null],
  ['https://im/social/qr-user?uid=P12345678', null],
  ['0x0000000000000000000000000000000000000001', null],
  [`${' '.repeat(513)}zant-wallet://im/social/qr-user?uid=P12345678`, null],
])('reads %s', (text, target) => {
  expect(parseImQrCode(text)).toEqual(target);
});
