/*
 * Checks what becomes of the posters when the readers change.
 */
import type { ChannelAudience } from '@/im/model/groups/channelPermissions';
import { withReaders } from './channelAudiences';

const members: ChannelAudience = { mode: 'members', titleIds: [] };
const moderators: ChannelAudience = { mode: 'moderators', titleIds: [] };
const titles = (...titleIds: string[]): ChannelAudience => ({ mode: 'titles', titleIds });

// Each row has the old readers, the old posters, the new readers and the expected posters. In the
// second one the new readers hold no title yet, so members can't go on posting and it falls to the
// moderators.
test.each([
  ['all members', members, members, moderators, moderators],
  ['all members, before a title is chosen', members, members, titles(), moderators],
  ['the same holders', titles('a', 'b'), titles('b', 'a'), titles('a'), titles('a')],
  ['the same holders, of none yet', titles(), titles(), titles('a'), titles('a')],
  ['some of the readers', titles('a', 'b'), titles('a'), titles('a'), titles('a')],
  ['some who no longer read', titles('a', 'b'), titles('a'), titles('b'), moderators],
])('%s post: they do so only as long as they read', (_case, read, post, readers, expected) => {
  expect(withReaders({ read, post }, readers)).toEqual({ read: readers, post: expected });
});
