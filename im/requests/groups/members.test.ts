/*
 * Runs the member requests against a fake backend and looks at both the body sent and the result.
 * Each test sets one canned answer, then checks that a fitting one is accepted and that one with
 * too many, repeated, unknown or unrequested people is refused. The last test makes sure that bad
 * input is stopped before a request goes out.
 */
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import {
  listImGroupMemberCursorPage,
  listImGroupMemberPage,
  listImGroupTopicMemberPage,
  listImSelectedGroupMembers,
} from './members';

const backend = startBackend();
const MEMBERS = '/wallet-app/v2/im/group-members';
/**
 * `people(2)` gives `u0` and `u1`, so the ids never repeat.
 */
const people = (count: number) => Array.from({ length: count }, (_, i) => ({ userId: `u${i}` }));

let asked: Record<string, unknown>[] = [];
/**
 * Empties `asked` too, so a test sees just the bodies sent since its latest call.
 */
const answerWith = (answer: object) => {
  asked = [];
  backend.on(MEMBERS, ({ body }) => {
    asked.push(JSON.parse(body));
    return success(answer);
  });
};

test('a search asks for few people, and takes no more', async () => {
  answerWith({ members: people(5), page: 1, pageSize: 5 });
  // Asks for 30 with a padded query; the body must show 5 and the trimmed `li`.
  const page = await listImGroupMemberPage('g1', 1, 30, ' li ');
  expect(page).toMatchObject({ pageSize: 5, hasMore: false });
  expect(asked).toEqual([{ groupId: 'g1', mode: 'page', page: 1, pageSize: 5, query: 'li' }]);
  answerWith({ members: people(6), page: 1, pageSize: 5 });
  const flooded = listImGroupMemberPage('g1', 1, 30, 'li');
  await expect(flooded).rejects.toThrow('Invalid or unbounded group member response');
});

test.each([
  ['somebody twice', [{ userId: 'u1' }, { userId: 'u1' }]],
  ['nobody', [{ userId: ' ' }]],
  ['unknown rights', [{ userId: 'u1', adminCapabilities: ['members', 'money'] }]],
])('an answer that names %s is refused', async (_case, members) => {
  answerWith({ members, pageSize: 30 });
  const page = listImGroupMemberCursorPage('g1');
  await expect(page).rejects.toThrow('Invalid or unbounded group member response');
});

test('a next page must lead on', async () => {
  answerWith({ members: [], pageSize: 30, hasMore: true, nextCursor: 'c1' });
  expect(await listImGroupMemberCursorPage('g1')).toMatchObject({ nextCursor: 'c1' });
  // The backend still answers with `c1`, the very cursor sent, so following it would loop forever.
  const stuck = listImGroupMemberCursorPage('g1', 'c1');
  await expect(stuck).rejects.toThrow('Invalid group member cursor response');
});

test('selected members are asked for once each, and nobody else is taken', async () => {
  answerWith({ members: [{ userId: 'u1' }] });
  expect(await listImSelectedGroupMembers('g1', ['u1', 'u2', 'u1'])).toEqual([{ userId: 'u1' }]);
  expect(asked).toMatchObject([{ userIds: ['u1', 'u2'] }]);
  // The answer still names `u1`, though only `u2` was asked for.
  const stranger = listImSelectedGroupMembers('g1', ['u2']);
  await expect(stranger).rejects.toThrow('Group member query returned an unrequested identity');
});

test('what exceeds its bounds is never sent', async () => {
  answerWith({});
  // One id more than the 100 that a selection may hold.
  const ids = people(101).map(({ userId }) => userId);
  // `allSettled` waits for all the refusals, where `all` would stop at the first.
  const refused = await Promise.allSettled([
    listImGroupMemberPage('g1', 1001),
    listImGroupMemberPage('g1', 1, 51),
    listImGroupMemberPage(' ', 1),
    listImGroupMemberCursorPage('g1', ''),
    listImGroupTopicMemberPage('g1', 'general'),
    listImSelectedGroupMembers('g1', ids),
  ]);
  expect(refused.map(({ status }) => status)).toEqual(refused.map(() => 'rejected'));
  // Nobody selected is no error: it gives an empty list, and the next line shows that no request
  // was made.
  expect(await listImSelectedGroupMembers('g1', [])).toEqual([]);
  expect(asked).toEqual([]);
});
