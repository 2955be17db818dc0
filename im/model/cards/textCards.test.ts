/*
 * Covers contact and live room cards: the round trip through their text form, and what the parsers
 * refuse or leave out. A bad name refuses a contact card as a whole, while an unusable picture is
 * merely dropped from it.
 */
import {
  contactCardFromProfile,
  encodeContactCard,
  parseContactCard,
  readContactCard,
} from './contactCard';
import { encodeLiveRoomCard, parseLiveRoomCard, readLiveRoomCard } from './liveRoomCard';

const CONTACT = { uid: 'P12345678', name: 'Ana', portraitUri: 'https://a.example/b' };
const ROOM = { roomId: 'r_1', name: 'News', mode: 'audio', visibility: 'friends' } as const;

test('cards are read back as written', () => {
  const text = encodeContactCard(CONTACT);
  // Compared as a string, so the order of the keys is fixed as well.
  expect(text).toBe(
    '{"kind":"zant.contact","version":1,"uid":"P12345678","name":"Ana","portraitUri":"https://a.example/b"}',
  );
  expect(readContactCard(text)).toEqual(CONTACT);
  // Trailing spaces leave the JSON valid, which makes the length of 4097 the reason for the
  // refusal.
  expect(readContactCard(text.padEnd(4097))).toBeUndefined();
  expect(readLiveRoomCard(encodeLiveRoomCard(ROOM))).toEqual(ROOM);
  expect(readLiveRoomCard(text)).toBeUndefined();
  expect(() => encodeContactCard({ ...CONTACT, uid: '1' })).toThrow('Invalid contact card');
  expect(() => encodeLiveRoomCard({ ...ROOM, name: ' ' })).toThrow('Invalid live room card');
});

// Eighty emoji are 160 UTF-16 units and still pass, so the limit of 80 counts whole characters.
test.each([
  ['😀'.repeat(80), true],
  ['a'.repeat(81), false],
  ['a\u202eb', false],
  ['a\u0085b', false],
  [' ', false],
])('a contact named %j: %s', (name, isValid) => {
  expect(parseContactCard({ ...CONTACT, name }) !== undefined).toBe(isValid);
});

test.each(['http://a.example', 'https://me@a.example', `https://a.example/${'a'.repeat(2048)}`, 1])(
  'a contact comes without the picture %s',
  (portraitUri) => {
    expect(parseContactCard({ ...CONTACT, portraitUri })).toEqual({
      uid: 'P12345678',
      name: 'Ana',
    });
  },
);

test('a profile makes a card by its public id', () => {
  // The empty nickname gives way to the name; without an invitation code there is no card at all.
  const profile = { invitationCode: 'P00000001', nickname: '', name: 'Bo' };
  expect(contactCardFromProfile(profile)).toEqual({ uid: 'P00000001', name: 'Bo' });
  expect(contactCardFromProfile({ name: 'Bo' })).toBeUndefined();
});

// A live room's name may hold U+202E, which a contact's name may not.
test.each([
  [{ name: 'a\u202eb' }, true],
  [{ name: 'a\tb' }, false],
  [{ roomId: ' r1' }, false],
  [{ mode: 'text' }, false],
  [{ visibility: undefined }, false],
])('a live room with %j: %s', (change, isValid) => {
  expect(parseLiveRoomCard({ ...ROOM, ...change }) !== undefined).toBe(isValid);
});
