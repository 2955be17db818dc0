/*
 * Pins which scopes lead to a page, with the exact path and params, and which give undefined.
 */
import { recoveryRoute } from './recoveryRoute';

test.each([
  ['channel:c1', '/im/communities/channels/new', { communityId: 'c1' }],
  ['event:t1', '/im/communities/channels/[channelId]', { channelId: 't1', recoverEvent: '1' }],
  ['message:THREAD:h1', '/im/communities/threads/[threadId]', { threadId: 'h1' }],
])('%s is sent again from its own page', (scope, pathname, params) => {
  expect(recoveryRoute(scope)).toEqual({ pathname, params });
});

// The first three begin with kinds that the pattern doesn't list; 'thread:' lacks an id and
// 'thread:a:b' has a colon too many.
test.each([
  'channel-governance:g1:t1',
  'group-topic:g1',
  'message:GROUP:g1',
  'thread:',
  'thread:a:b',
])('%s leads nowhere', (scope) => expect(recoveryRoute(scope)).toBeUndefined());
