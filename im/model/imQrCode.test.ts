/*
 * Reads codes that are valid or spoiled in one place, then makes codes and reads them back, so
 * that createImQrCode and parseImQrCode keep agreeing. The choice of a person's public id among
 * several records is tested last.
 */
import { createImQrCode, getImPublicUid, parseImQrCode } from './imQrCode';

// Escapes are decoded before the check: %62 turns into b, while a plus turns into a space, which a
// group id can't hold. The last case would be valid once trimmed, but the length is measured
// before that.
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

test('codes it makes are read back', () => {
  const user = { kind: 'user', uid: 'P12345678' } as const;
  const group = { kind: 'group', groupId: 'a_b-1' } as const;
  // An unknown scheme isn't an error; the default one takes its place.
  expect(createImQrCode(user, 'other')).toBe('zant-wallet://im/social/qr-user?uid=P12345678');
  expect(parseImQrCode(createImQrCode(user))).toEqual(user);
  expect(parseImQrCode(createImQrCode(group, 'zant-wallet-dev'))).toEqual(group);
  expect(() => createImQrCode({ ...user, uid: 'p12345678' })).toThrow('Invalid QR identity');
  expect(() => createImQrCode({ ...group, groupId: 'a b' })).toThrow('Invalid QR group');
});

test('a public id of any record goes before an invitation code', () => {
  // ZP12345678 contains a valid id but isn't one as a whole, so it is passed over and not cut
  // down.
  const first = { publicUid: 'ZP12345678', invitationCode: 'P00000001' };
  // The invitation code comes from an earlier record and still loses, as all publicUid values are
  // tried first.
  expect(getImPublicUid(first, undefined, { publicUid: ' P00000002 ' })).toBe('P00000002');
  expect(getImPublicUid(first)).toBe('P00000001');
  expect(getImPublicUid({ publicUid: 'p00000001' })).toBe('');
});
