/*
 * Answers the calls that list the members of a topic and that mute or kick one of them. Every
 * route gets its topic through `topicFor`, which also requires the asker to be in the group.
 * `describe` works out what the asker may do to a member, and the changing route relies on that
 * same description before it touches the topic's `muted` and `kicked` sets.
 */
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import { choiceIn, fieldsOf, flagIn } from '../fields';
import { describeMember } from '../groups/describeMember';
import type { Groups } from '../groups/Groups';
import type { People, Person } from '../people/People';
import type { Topics } from '../topics/Topics';
import type { Topic } from '../topics/topic';
import { topicRights } from '../topics/topicRights';
import { pageOf } from './pageOf';
import type { Routes } from './route';

/** Who takes part in a topic, and what is done about them. */
export function createTopicMemberRoutes(
  groups: Groups,
  people: People,
  topics: Topics,
  now: () => number,
): Routes {
  const topicFor = (person: Person, groupId: string, topicId: string): Topic => {
    const topic = topics.get(groups.get(groupId), topicId);
    // Called for its check alone; the member it finds isn't needed here.
    topic.group.requireMember(person.userId);
    return topic;
  };
  const describe = (topic: Topic, person: Person, member: Person) => {
    const { manageContent } = topicRights(topic, person).permissions;
    // Nobody is below themselves, and whoever may operate the topic is below no one, so neither
    // can be muted or kicked here.
    const isBelow = person !== member && !topicRights(topic, member).canOperate;
    const kicked = topic.kicked.has(member);
    return {
      groupId: topic.group.id,
      topicId: topic.id,
      userId: member.userId,
      member: describeMember(topic.group.requireMember(member.userId), now()),
      canMute: manageContent && isBelow && !kicked,
      canKick: manageContent && isBelow && !kicked,
      canMention: person !== member && !kicked,
      muted: topic.muted.has(member),
      kicked,
    };
  };

  return {
    'GET /groups/*/topics/*/members': (person, request, groupId = '', topicId = '') => {
      const topic = topicFor(person, groupId, topicId);
      // Without a query this is an empty text, which every nickname contains, so all are found.
      const sought = (request.query.get('query') ?? '').toLowerCase();
      // People in the topic's set who are no longer in the group are left out, since
      // `requireMember` is asked for each one shown.
      const found = [...topic.members].filter(
        ({ nickname, userId }) =>
          nickname.toLowerCase().includes(sought) && topic.group.members.has(userId),
      );
      // With 70 found, cursor 30 and limit 30, `next` is 60. On the last page it is 0, which makes
      // `hasMore` false and leaves out `nextCursor`.
      const { items, next } = pageOf(found, request);
      return {
        groupId,
        topicId,
        pageSize: Number(request.query.get('limit')),
        members: items.map(({ userId }) => ({
          ...describeMember(topic.group.requireMember(userId), now()),
          canViewProfile: topic.membersCanViewProfiles,
        })),
        hasMore: next > 0,
        ...(next && { nextCursor: String(next) }),
      };
    },
    'GET /groups/*/topics/*/members/*/moderation': (
      person,
      _request,
      groupId = '',
      topicId = '',
      userId = '',
    ) => describe(topicFor(person, groupId, topicId), person, people.get(userId)),
    'POST /groups/*/topics/*/members/*/moderation': (
      person,
      request,
      groupId = '',
      topicId = '',
      userId = '',
    ) => {
      const topic = topicFor(person, groupId, topicId);
      const member = people.get(userId);
      // `canMute` and `canKick` follow the same rule, so one test covers both actions. It also
      // refuses any action on somebody already kicked.
      if (!describe(topic, person, member).canMute) {
        throw new ApiRefusal(403, ApiCode.permission, 'Not allowed in this topic');
      }
      const fields = fieldsOf(request);
      // `muted` is read only for the action "mute", where false lifts the mute; a kick leaves the
      // `muted` set as it was.
      if (choiceIn(fields, 'action', ['mute', 'kick']) === 'kick') topic.kicked.add(member);
      else if (flagIn(fields, 'muted')) topic.muted.add(member);
      else topic.muted.delete(member);
      // No fields are handed over, because the sets of the topic were already changed directly.
      topics.change(topic, {});
      return describe(topic, person, member);
    },
  };
}
