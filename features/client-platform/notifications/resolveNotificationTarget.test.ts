/*
 * Feeds resolveNotificationTarget the payload of a tap and checks the route that comes back, then
 * the address that has to be selected first. The rows cover chats, groups, live rooms, posts,
 * messages and security events, both well formed and malformed.
 */
import { resolveNotificationTarget } from './resolveNotificationTarget';

const ADDRESS = `0x${'ab'.repeat(20)}`;
/**
 * Upper-casing also turns the prefix into 0X, so the replace restores the small x and adds a
 * leading space: ' 0xABAB…' has to come out as ADDRESS.
 */
const recipientAddress = ADDRESS.toUpperCase().replace('0X', ' 0x');
const chat = { type: ' IM.Private ', userId: 'u:1', recipientAddress };

// 9007199254740993 is 2^53 + 1, which a number can't hold exactly, so that post falls back to the
// feed as '012' does.
test.each<[string, unknown, string | null]>([
  ['a chat', chat, '/im/private/u%3A1'],
  ['a chat as text of a text', JSON.stringify(JSON.stringify(chat)), '/im/private/u%3A1'],
  ['a chat of nobody', { type: 'im.private', userId: 'u1' }, '/im'],
  [
    'the first type that says something',
    { type: 'x', kind: 'im_group', targetId: 'g' },
    '/im/groups/g',
  ],
  ['a malformed group', { type: 'im.group', groupId: '../home', targetId: 'g' }, '/im'],
  ['a live room', { type: 'live.public', roomId: 'r1' }, '/im/live/r1'],
  ['a post', { type: 'im.social.mention', postId: 12 }, '/im/social/post/12'],
  ['a post with a leading zero', { type: 'im.social.mention', postId: '012' }, '/im/social/feed'],
  [
    'a post beyond exact numbers',
    { type: 'im.social.mention', postId: '9007199254740993' },
    '/im/social/feed',
  ],
  ['a message', { messageCode: 'ota-3' }, '/config/messages?messageCode=ota-3'],
  ['a malformed message', { messageCode: 'Ota&x=1' }, '/config/messages'],
  ['a campaign', { campaignNo: '' }, '/config/messages'],
  [
    'a security event',
    { type: 'securityEvent', navigation: 'account-security', eventId: 5 },
    '/config/security-events',
  ],
  [
    'a malformed one',
    { type: 'securityEvent', navigation: 'account-security', eventId: '5', messageCode: 'aa' },
    null,
  ],
  ['a swap', { type: 'zant.wallet.swap.confirmed' }, null],
  ['a list', [chat], null],
])('%s leads to its screen', (_name, data, route) => {
  // A null target gives undefined through the optional chain; toBe needs it turned back into null.
  expect(resolveNotificationTarget(data)?.route ?? null).toBe(route);
});

test('a chat belongs to a wallet address, whatever its letter case', () => {
  expect(resolveNotificationTarget(chat)?.recipientAddress).toBe(ADDRESS);
});
