/*
 * Checks what the community requests accept from the service and what they send to it. The answers
 * are faked at imRequest, so path building, reading and refusing run as real code.
 */
import { imRequest } from '../imRequest';
import { getCommunity } from './communities';
import { getCommunityChannel, updateCommunitySubscription } from './communityChannels';
import { listCommunityThreads } from './communityThreads';

// The page helpers import this same module, so the fake also stands behind requestRecord and
// requestPage.
jest.mock('../imRequest', () => ({ imRequest: jest.fn() }));
const request = jest.mocked(imRequest);
const { signal } = new AbortController();
const channel = { channelId: 'c', kind: 'forum', revision: 1 };
const following = { following: true, notifications: 'all' };

// Drops the prepared answer as well as the recorded calls, so that no test lives on the answer of
// another.
beforeEach(() => request.mockReset());

// The first row is well formed but names community "x" where "c" was asked for; the others fail on
// their shape.
test.each<[string, unknown, () => Promise<unknown>]>([
  ['another community', { communityId: 'x', groupId: 'g' }, () => getCommunity('c', signal)],
  ['no group', { communityId: 'c', groupId: '' }, () => getCommunity('c', signal)],
  ['half the rights', { ...channel, permissions: {} }, () => getCommunityChannel('c', signal)],
  [
    'an unknown pin',
    { ...following, pinned: null },
    () => updateCommunitySubscription('c', { pinned: true }, signal, 'g'),
  ],
  ['no list', {}, () => listCommunityThreads('c', signal)],
])('an answer with %s is refused', async (_name, answer, call) => {
  request.mockResolvedValue(answer);
  await expect(call()).rejects.toThrow('IM_GROUP_TOPIC_SCOPE_INVALID');
});

test('what lacks in a channel reads as the less it allows', async () => {
  // This answer has only an id, a kind and a revision, and is still accepted; "permissions: {}"
  // above is not. Rights may be absent, but not incomplete.
  request.mockResolvedValue(channel);
  expect(await getCommunityChannel('c', signal)).toMatchObject({
    title: '',
    canPost: false,
    visibility: 'moderators',
    permissions: undefined,
  });
});

test('a topic is followed under its group, and an unfit wish never leaves the phone', async () => {
  request.mockResolvedValue(following);
  await updateCommunitySubscription('t/1', { following: true }, signal, 'g');
  // The slash in "t/1" must arrive as %2F, or the id would become two path segments.
  const path = 'wallet-app/v1/im/groups/g/topics/t%2F1/subscription';
  expect(request).toHaveBeenCalledWith(path, expect.objectContaining({ method: 'PUT' }));
  // Forgets the first request, or the last check would count it.
  request.mockReset();
  // The cast gets a value past the compiler that only the check at run time can stop.
  const unfit = { notifications: 'some' } as unknown as { notifications: 'all' };
  await expect(updateCommunitySubscription('t', unfit, signal)).rejects.toThrow(
    'IM_GROUP_TOPIC_ACCESS_INVALID',
  );
  expect(request).not.toHaveBeenCalled();
});
