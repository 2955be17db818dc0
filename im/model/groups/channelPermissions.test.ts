/*
 * Tries the rules for topics of a group as tables: who may read and write, who may take a message
 * back, and which moderator limit a stored draft yields. Rows hold only what differs, and the
 * expected result stands last.
 */
import {
  canRevokeChannelMessage,
  channelPolicyReferencesCatalog,
  channelTemplateDefaults,
  isChannelAccessPolicy,
  recoverChannelModeratorLimit,
} from './channelPermissions';

/**
 * Title ids here are 32 lowercase characters; the empty defaults only satisfy the type checker.
 */
const [A = '', B = '', C = ''] = ['a', 'b', 'c'].map((letter) => letter.repeat(32));
const titles = (...titleIds: readonly string[]) => ({ mode: 'titles', titleIds });
const all = { mode: 'members', titleIds: [] };
const moderators = { mode: 'moderators', titleIds: [] };
/**
 * Nine distinct valid ids, one above the limit of eight, so only their number can fail.
 */
const many = Array.from({ length: 9 }, (_, index) => String(index).repeat(32));

test.each([
  ['all write', all, all, true],
  ['some write', all, titles(A), true],
  ['all write what few read', moderators, all, false],
  ['some of the readers write', titles(A, B), titles(B), true],
  ['others than the readers write', titles(A, B), titles(C), false],
  ['nobody is named', titles(), moderators, false],
  ['a title is named for all', { ...all, titleIds: [A] }, all, false],
  ['a title is named twice', titles(A, A), moderators, false],
  ['too many titles are named', titles(...many), moderators, false],
  ['no title has such an id', titles(A.toUpperCase()), moderators, false],
])('when %s, the rule stands: %4$s', (_case, read, post, isValid) => {
  expect(isChannelAccessPolicy({ read, post })).toBe(isValid);
});

test('a topic for titles needs some, which the group still has', () => {
  // The template's mode is "titles" but its list is empty, which the audience check refuses.
  expect(isChannelAccessPolicy(channelTemplateDefaults('identity'))).toBe(false);
  const policy = { read: titles(A), post: titles(A) };
  expect(channelPolicyReferencesCatalog(policy, [A, B])).toBe(true);
  expect(channelPolicyReferencesCatalog(policy, [B])).toBe(false);
});

const now = Date.parse('2026-01-01T12:00:00Z');
/**
 * Sent exactly 3,600,000 ms before `now`, the last moment that still counts; the next row but one
 * millisecond more fails.
 */
const own = {
  canPost: true,
  removed: false,
  canManageContent: false,
  own: true,
  sentAt: '2026-01-01T11:00:00Z',
  now,
};
// Each row overrides `own`. A moderator skips the age and ownership checks, but not the one for
// removed messages.
test.each([
  ['an hour old', {}, true],
  ['older', { sentAt: now - 3_600_001 }, false],
  ['older, for a moderator', { sentAt: 0, own: false, canManageContent: true }, true],
  ['gone, for a moderator', { removed: true, canManageContent: true }, false],
  ['of an unknown time', { sentAt: 'yesterday' }, false],
])('a message that is %s can be taken back: %3$s', (_case, changes, may) => {
  expect(canRevokeChannelMessage({ ...own, ...changes })).toBe(may);
});

// Governance outranks the profile, and 30 applies only when both are absent. A null governance
// counts as present, so it yields no limit instead of 30.
test.each([
  [{}, 30],
  [{ profile: { moderatorLimit: 12 } }, 12],
  [{ profile: { moderatorLimit: 0 } }, undefined],
  [{ profile: { moderatorLimit: 12 }, governance: { moderatorLimit: 5 } }, 5],
  [{ governance: null }, undefined],
  ['draft', undefined],
])('the draft %j holds the limit %s', (draft, limit) => {
  expect(recoverChannelModeratorLimit(draft)).toBe(limit);
});
