/*
 * Checks what notices about groups do to revisions, caches and topic access. `notice` builds a
 * message, `applyNativeImGroupCacheEvent` takes it, and `effectOf` names the effect by comparing
 * what it saw before and after. The change ids already seen outlast a single test, so tests take
 * new ids from `newChangeId` unless a repeat is what they check.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { ImConversationType } from '@/im/model/imEnums';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { groupChatInfoCache, groupChatMembersCache } from '../caches/chatAccessCaches';
import { captureGroupTopicAccess } from '../topics/topicAccess';
import {
  applyNativeImGroupCacheEvent,
  groupMembershipEventTarget,
  groupMembershipScope,
} from './groupChanges';
import { getGroupDataRevision, getGroupMembershipRevision } from './groupRevisions';

const CHANGE_ID = 'a'.repeat(32);
const SCOPE = groupMembershipScope(1, 'me', 'g1');
const INFO = { revision: 0, denied: false, canSendMessages: true };

/**
 * The inner data is JSON within JSON. Fields given in `data` come after the group's id and can
 * replace it: a row with `groupId: 'g2'` makes a notice whose data contradicts its target g1, and
 * that has no effect.
 */
function notice(operation: string, data?: object, targetId = 'g1') {
  return {
    conversationType: ImConversationType.GROUP,
    targetId,
    objectName: 'RC:GrpNtf',
    rawData: JSON.stringify({ operation, data: JSON.stringify({ groupId: targetId, ...data }) }),
  };
}

/** What a notice changed: "membership", "data" or "topics". */
function effectOf(message: ReturnType<typeof notice>): string {
  const revisions = () => [getGroupMembershipRevision(SCOPE), getGroupDataRevision(SCOPE)];
  // Captured before the notice is applied; `current()` tells afterwards whether that access still
  // holds.
  const topics = captureGroupTopicAccess('g1');
  const [membership, data] = revisions();
  applyNativeImGroupCacheEvent(message, 1, 'me');
  const [newMembership, newData] = revisions();
  // Membership is asked about first because such a change ends topic access as well. "topics" is
  // therefore the answer only where neither revision moved.
  if (newMembership !== membership) return 'membership';
  if (newData !== data) return 'data';
  return topics.current() ? 'nothing' : 'topics';
}

beforeEach(() => {
  // The test's name is part of the identity, so tests with different names don't run as the same
  // user.
  setImRequestIdentity(`me-${expect.getState().currentTestName}`, getWalletCoreSessionScope());
});

let changes = 0;
function newChangeId(): string {
  changes += 1;
  // The first id is 31 zeros and a 1. The counter isn't reset between tests, so no row is dropped
  // as a repeat of an earlier one.
  return String(changes).padStart(32, '0');
}

test.each([
  ['GroupDataChanged', { resources: ['access'] }, 'membership'],
  ['GroupDataChanged', { resources: ['members'], userIds: ['me', 'you'] }, 'membership'],
  ['GroupDataChanged', { resources: ['members'], userIds: ['you'] }, 'data'],
  ['GroupDataChanged', { resources: ['info'] }, 'data'],
  ['GroupDataChanged', { resources: ['channels'] }, 'nothing'],
  ['GroupDataChanged', { resources: ['unheard-of'] }, 'nothing'],
  ['GroupDataChanged', { resources: ['info'], groupId: 'g2' }, 'nothing'],
  ['GroupAnnouncement', {}, 'data'],
  ['Governance', {}, 'membership'],
  ['GroupMemberChanged', { operation: 'kicked', userIds: ['you'] }, 'data'],
  ['GroupMemberChanged', { operation: 'kicked', userIds: ['me'] }, 'membership'],
  ['GroupMemberChanged', { operation: 'left' }, 'membership'],
  ['GroupMemberChanged', { operation: 'joined', userIds: ['me'] }, 'nothing'],
  ['GroupTitlesChanged', { titleChangeId: CHANGE_ID, senderMembershipId: '7' }, 'membership'],
  ['GroupTitlesChanged', { titleChangeId: CHANGE_ID }, 'nothing'],
  ['ChannelAccessChanged', { channelId: 'c1', revision: '8' }, 'topics'],
  ['ChannelAccessChanged', { channelId: 'c1', revision: '8'.repeat(129) }, 'nothing'],
  ['GroupChannelPermissionsChanged', {}, 'topics'],
])('%s with %j changes %s', (operation, data, effect) => {
  // The row's data is spread last, so a row could also set its own change id.
  expect(effectOf(notice(operation, { changeId: newChangeId(), ...data }))).toBe(effect);
});

test('a change that is told twice counts once, for each group', () => {
  const data = { changeId: newChangeId(), resources: ['info'] };
  const effects = ['g1', 'g1'].map((id) => effectOf(notice('GroupDataChanged', data, id)));
  expect(effects).toEqual(['data', 'nothing']);
  // The same id still counts for g2, because ids are remembered together with the scope. The
  // revision of 1 shows that g2 was changed once, and not by the two notices for g1.
  applyNativeImGroupCacheEvent(notice('GroupDataChanged', data, 'g2'), 1, 'me');
  expect(getGroupDataRevision(groupMembershipScope(1, 'me', 'g2'))).toBe(1);
});

test('of other members only what is known of them becomes stale', () => {
  // Both entries start at 9. The notice names only "you", so that one falls to 0 while "them"
  // keeps 9.
  const coverage = ['you', 'them'].map((userId) => ({ userId, expiresAt: 9 }));
  groupChatInfoCache.write(SCOPE, INFO);
  groupChatMembersCache.write(SCOPE, { revision: 0, members: [], coverage });
  effectOf(notice('GroupMemberChanged', { operation: 'left', userIds: ['you'] }));
  // `toBe` asks for the same object: news of another member must leave the user's own entry
  // readable and untouched.
  expect(groupChatInfoCache.read(SCOPE)).toBe(INFO);
  expect(groupChatMembersCache.read(SCOPE)?.coverage).toEqual([
    { userId: 'you', expiresAt: 0 },
    { userId: 'them', expiresAt: 9 },
  ]);
  // This notice names nobody and concerns the membership itself, so both entries must be gone, not
  // just partly expired.
  effectOf(notice('Governance'));
  expect([groupChatInfoCache.peek(SCOPE), groupChatMembersCache.peek(SCOPE)]).toEqual([
    undefined,
    undefined,
  ]);
});

test('topic access ends with a change of the group or of the user', () => {
  // Both are captured before anything happens. The notice for g1 ends only the first; the change
  // of identity then ends the second without any notice.
  const [mine, other] = [captureGroupTopicAccess('g1'), captureGroupTopicAccess('g2')];
  applyNativeImGroupCacheEvent(notice('Governance'), 1, 'me');
  expect([mine.current(), other.current()]).toEqual([false, true]);
  setImRequestIdentity('somebody else', getWalletCoreSessionScope());
  expect(other.current()).toBe(false);
});

test('names the group of a valid notice about memberships', () => {
  const left = notice('GroupMemberChanged', { operation: 'left' }, ' g1 ');
  // The spaces around the id are trimmed.
  expect(groupMembershipEventTarget(notice('Governance', {}, ' g1 '))).toBe('g1');
  // A notice about members is of the "data" kind, even where applying it ends in a membership
  // change, so no group is named here.
  expect(groupMembershipEventTarget(left)).toBeUndefined();
  expect(groupMembershipEventTarget(notice('GroupAnnouncement'))).toBeUndefined();
});
