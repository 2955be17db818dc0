/*
 * Checks the card parser on plain objects, then the message parser that applies it to a chat. CARD
 * is a valid full card from 'you' to 'me' and MESSAGE is the private message around it. The cases
 * spread a change over these two, so the changed fields alone account for a refusal.
 */
import { ImConversationType } from '../imEnums';
import { parseNativeImRedPacketMessage, parseRedPacketCard } from './redPacketCard';

const CARD = {
  version: 1,
  packetId: 'p1',
  asset: 'USDT',
  unit: '0.01',
  blessing: '',
  mode: 'random',
  claimPolicy: 'open',
  senderUserId: 'you',
  conversationType: 'private',
  targetId: 'me',
};
/**
 * In an incoming private message the target is the other person and so equals the sender, whereas
 * the card's own `targetId` names the receiver.
 */
const MESSAGE = {
  conversationType: ImConversationType.PRIVATE,
  messageIdentifier: 'ZANT:RedPacket',
  senderUserId: 'you',
  targetId: 'you',
};

test('keeps the known fields of a card', () => {
  expect(parseRedPacketCard({ ...CARD, total: '5' })).toEqual(CARD);
  expect(parseRedPacketCard({ version: 2, packetId: 'p1' })).toEqual({
    version: 2,
    packetId: 'p1',
  });
});

// BNB fails because CARD keeps the unit '0.01', and version 2 fails because a reference may hold
// nothing besides its two fields.
test.each([
  { asset: 'BNB' },
  { asset: 'toString', unit: undefined },
  { unit: '0.000001' },
  { blessing: 'a'.repeat(81) },
  { blessing: 'a\nb' },
  { packetId: '-1' },
  { version: 2 },
  { version: 3 },
])('refuses a card with %j', (change) => {
  expect(parseRedPacketCard({ ...CARD, ...change })).toBeUndefined();
});

const GROUP = { conversationType: ImConversationType.GROUP, targetId: 'g1' };
const GROUP_CARD = { ...CARD, conversationType: 'group', targetId: 'g1' };

test.each([
  ['to this user', {}, CARD, true],
  ['to another user', {}, { ...CARD, targetId: 'third' }, false],
  ['of another sender', {}, { ...CARD, senderUserId: 'third' }, false],
  [
    'sent by this user',
    { senderUserId: 'me' },
    { ...CARD, senderUserId: 'me', targetId: 'you' },
    true,
  ],
  ['in its group', GROUP, GROUP_CARD, true],
  ['in another group', { ...GROUP, targetId: 'g2' }, GROUP_CARD, false],
  ['in a chat room', { conversationType: ImConversationType.CHATROOM }, CARD, false],
])('whether a packet %s is shown', (_case, change, fields, isShown) => {
  const card = parseNativeImRedPacketMessage({ ...MESSAGE, ...change, fields }, 'me');
  expect(card !== undefined).toBe(isShown);
});

test('reads the text only when there is no data', () => {
  const rawData = JSON.stringify(CARD);
  expect(parseNativeImRedPacketMessage({ ...MESSAGE, rawData }, 'me')).toEqual(CARD);
  expect(parseNativeImRedPacketMessage({ ...MESSAGE, rawData: '{' }, 'me')).toBeUndefined();
  // An empty `fields` object still counts as data, so the valid text beside it isn't used.
  expect(parseNativeImRedPacketMessage({ ...MESSAGE, rawData, fields: {} }, 'me')).toBeUndefined();
});
