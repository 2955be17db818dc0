/*
 * Serves the life cycle of a topic and its moderators: a GET describes the state, and a POST
 * performs the action named in its path. Both load the topic through `topicFor`, which first
 * closes it if its deletion has come due, and both answer with `describe`. The POST asks for a
 * proof where the action needs one, then hands `act` to `repeated.once` under the request id.
 * `act` judges permission by the same flags `describe` sends out, and changes the topic through
 * `move`, which raises the version that callers must send back.
 */
import { choiceIn, type Fields, fieldsOf, noteIn, textIn, textsIn } from '../fields';
import { type GovernanceProofs, hashParameters } from '../governance/GovernanceProofs';
import type { GroupGovernance } from '../governance/GroupGovernance';
import { DAY } from '../governance/GroupLife';
import { refuseGovernance } from '../governance/refuseGovernance';
import type { Groups } from '../groups/Groups';
import type { People, Person } from '../people/People';
import type { RepeatedRequests } from '../RepeatedRequests';
import { socialAccountIdOf } from '../security/SecurityCenter';
import type { Topics } from '../topics/Topics';
import type { Topic } from '../topics/topic';
import { topicRights } from '../topics/topicRights';
import { whileOffered } from './governanceRoutes';
import type { Routes } from './route';

type ChannelParts = {
  groups: Groups;
  people: People;
  topics: Topics;
  governance: GroupGovernance;
  proofs: GovernanceProofs;
  repeated: RepeatedRequests;
};

const CAPABILITIES = ['content', 'profile', 'access'];
const ACTIONS = [
  'archive',
  'reopen',
  'delete',
  'cancel',
  'restore',
  'moderator_grant',
  'moderator_revoke',
] as const;
/**
 * How long a topic stays `deleting`, which is the time in which `cancel` is allowed.
 */
const TIME_TO_CANCEL = DAY;
/**
 * Counted from `deletedAt`, when the deletion takes effect, not from the request: a delete asked
 * for on day 0 takes effect on day 1 and can be restored until day 31.
 */
const TIME_TO_RESTORE = 30 * DAY;

/**
 * Here `deletedAt` lies ahead: it is the moment the deletion takes effect. `describe` calls this
 * just while the status is `deleting`, when `act` has set that moment.
 */
function describeDeletion({ group, id, version, deletedAt = 0 }: Topic) {
  return {
    groupId: group.id,
    objectType: 'channel',
    objectId: id,
    version,
    kind: 'channel_delete',
    status: 'scheduled',
    effectiveAt: new Date(deletedAt).toISOString(),
  };
}

/** The life of a topic, and who looks after it. */
export function createChannelGovernanceRoutes(parts: ChannelParts): Routes {
  const { groups, people, topics, governance, proofs, repeated } = parts;

  /** What is to be deleted is, once its time has come. */
  const topicFor = (person: Person, groupId: string, topicId: string): Topic => {
    const topic = topics.get(groups.get(groupId), topicId);
    topic.group.requireMember(person.userId);
    // No timer closes a topic here; the first request to load it at or after `deletedAt` does.
    const isDue = topic.status === 'deleting' && (topic.deletedAt ?? 0) <= governance.now();
    // `deletedAt` is kept, because the time to restore is counted from it. The version goes up
    // too, so one read before the closing no longer matches.
    if (isDue) move(topic, { status: 'closed' });
    return topic;
  };

  // The version is written after the spread, so `changes` cannot override it. Empty changes still
  // raise it.
  function move(topic: Topic, changes: Partial<Topic>): void {
    topics.change(topic, { ...changes, version: topic.version + 1 });
  }

  function describe(topic: Topic, person: Person) {
    const { group, status, moderators, moderatorLimit, deletedAt } = topic;
    const { manageLifecycle, manageModerators } = topicRights(topic, person).permissions;
    const now = governance.now();
    // Revoked moderators stay in the list as inactive and take up no room: with a limit of 5 and 4
    // entries, 3 of them active, 2 places remain.
    const count = moderators.filter(({ active }) => active).length;
    const life = governance.lifeOf(group);
    // Without a `deletedAt` this is merely 30 days after the epoch, and the dates made from it are
    // left out of the answer.
    const until = (deletedAt ?? 0) + TIME_TO_RESTORE;
    return {
      groupId: group.id,
      channelId: topic.id,
      lifecycle: status,
      version: topic.version,
      serverNow: new Date(now).toISOString(),
      title: topic.title,
      moderatorCapacity: {
        count,
        max: moderatorLimit,
        remaining: Math.max(0, moderatorLimit - count),
      },
      moderators: moderators.map(({ person: moderator, appointedBy, appointedAt, ...each }) => ({
        ...each,
        channelId: topic.id,
        accountId: socialAccountIdOf(moderator),
        userId: moderator.userId,
        appointedBy: socialAccountIdOf(appointedBy),
        appointedAt: new Date(appointedAt).toISOString(),
      })),
      restrictionReasons: [],
      inheritedClosure: group.isClosed,
      parentLifecycle: life.lifecycleAt(now),
      canArchive: manageLifecycle && status === 'active',
      canReopen: manageLifecycle && status === 'archived',
      canDelete: manageLifecycle && (status === 'active' || status === 'archived'),
      canCancel: manageLifecycle && status === 'deleting',
      canRestore: manageLifecycle && status === 'closed' && until > now,
      canDelegate: manageModerators && status === 'active',
      ...(deletedAt && {
        recoverableUntil: new Date(until).toISOString(),
        purgeAt: new Date(until).toISOString(),
      }),
      ...(status === 'deleting' && { operation: describeDeletion(topic) }),
    };
  }

  // Checks the right first and the version second, and only then whatever the action itself asks
  // for. The topic is not touched until those checks have passed.
  function act(topic: Topic, person: Person, action: (typeof ACTIONS)[number], fields: Fields) {
    const rights = describe(topic, person);
    // The flags depend on status as well as rights, so archiving a topic that is already archived
    // is refused even for someone who may manage it.
    const isAllowed = {
      archive: rights.canArchive,
      reopen: rights.canReopen,
      delete: rights.canDelete,
      cancel: rights.canCancel,
      restore: rights.canRestore,
      moderator_grant: rights.canDelegate,
      moderator_revoke: rights.canDelegate,
    }[action];
    if (!isAllowed) refuseGovernance('NOT_ALLOWED');
    // Stops edits based on an old view: if two people read version 4 and the first archives, the
    // topic is at 5 and the second is refused. A missing version fails as well.
    if (fields.expectedVersion !== topic.version) refuseGovernance('VERSION_CHANGED');
    switch (action) {
      case 'archive':
        move(topic, { status: 'archived' });
        break;
      case 'delete':
        if (noteIn(fields, 'confirmation') !== topic.title) refuseGovernance('CONFIRMATION_WRONG');
        move(topic, { status: 'deleting', deletedAt: governance.now() + TIME_TO_CANCEL });
        break;
      case 'moderator_grant':
      case 'moderator_revoke':
        appoint(topic, person, action === 'moderator_grant', fields);
        // `appoint` edits the moderators directly, so this empty move is what raises the version
        // for it.
        move(topic, {});
        break;
      // Reopen, cancel and restore all end here, with the topic active and its deletion time
      // cleared. A new action needs a `case` of its own, or it would land here too.
      default:
        move(topic, { status: 'active', deletedAt: undefined });
    }
  }

  function appoint(topic: Topic, appointedBy: Person, active: boolean, fields: Fields): void {
    const person = people.get(textIn(fields, 'targetUserId'));
    topic.group.requireMember(person.userId);
    // An appointment that names no capabilities is for content alone.
    const capabilities = fields.capabilities
      ? textsIn(fields, 'capabilities', CAPABILITIES.length)
      : ['content'];
    // One entry per person: a later grant or revocation updates the entry found and keeps its
    // first appointer and date. Revoking leaves the listed capabilities as they were.
    const known = topic.moderators.find((each) => each.person === person);
    if (known) Object.assign(known, { active, ...(active && { capabilities }) });
    else {
      const appointedAt = governance.now();
      topic.moderators.push({ person, capabilities, active, appointedBy, appointedAt });
    }
  }

  return whileOffered(
    {
      'GET /groups/*/topics/*/governance': (person, _request, groupId = '', topicId = '') =>
        describe(topicFor(person, groupId, topicId), person),
      'POST /groups/*/topics/*/governance/*': async (
        person,
        request,
        groupId = '',
        topicId = '',
        name = '',
      ) => {
        const topic = topicFor(person, groupId, topicId);
        const fields = fieldsOf(request);
        const action = choiceIn({ name }, 'name', ACTIONS);
        // Just these two actions need a proof. Its hash is made from the topic, the action and the
        // request's fields, so the signing side must start from the same values.
        if (action === 'delete' || action === 'restore') {
          const signed = `channel_${action}`;
          const parametersHash = hashParameters(topic.id, signed, fields);
          const subject = { objectId: topic.id, action: signed, parametersHash };
          // Awaited before `act`, so rights and version are judged by the state after the wait.
          await proofs.check(person, subject, fields.proof);
        }
        repeated.once(person, textIn(fields, 'requestId'), () =>
          act(topic, person, action, fields),
        );
        // Described afresh, so the answer shows the topic as it now stands and not a stored reply.
        return describe(topic, person);
      },
    },
    governance,
  );
}
