/*
 * Answers the requests about a group's topics: listing, search, creation, changes, order,
 * presence, membership and rights. Every route first passes groupFor, so the asker has to be a
 * member of the group before a topic is looked up. Creating and ordering also need
 * requireOperator, while a PATCH turns to it only when the topic's own rights don't suffice. Lists
 * are built by describePage, which adds what belongs on a first page alone. Changes are compared
 * with a revision that the client sends back, one for the topic and an optional one for the
 * group's order.
 */
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import {
  choiceIn,
  type Fields,
  fieldsOf,
  flagIn,
  queryOf,
  textIn,
  textsIn,
  wholeIn,
} from '../fields';
import type { Group } from '../groups/Group';
import type { Groups } from '../groups/Groups';
import type { People, Person } from '../people/People';
import type { RepeatedRequests } from '../RepeatedRequests';
import { describeGeneral, describeTopic } from '../topics/describeTopic';
import { readTopicTerms } from '../topics/readTopicTerms';
import { listRegions } from '../topics/regions';
import type { Topics } from '../topics/Topics';
import type { Topic } from '../topics/topic';
import { topicRights } from '../topics/topicRights';
import { pageOf } from './pageOf';
import type { Routes } from './route';

type TopicParts = {
  conditions: Conditions;
  people: People;
  groups: Groups;
  topics: Topics;
  repeated: RepeatedRequests;
};

/**
 * The routes for a single topic and for presence handle this id before they ask topics.get.
 */
const GENERAL = 'general';

/** The topics of a group. */
export function createTopicRoutes(parts: TopicParts): Routes {
  const { conditions, people, groups, topics, repeated } = parts;

  const groupFor = ({ userId }: Person, groupId: string): Group => {
    const group = groups.get(groupId);
    group.requireMember(userId);
    return group;
  };
  // The last argument is the topic's place in the group's whole list, counted from 1, and not its
  // place on the page: the first topic of a second page of 30 gets 31.
  const describe = (topic: Topic, person: Person) =>
    describeTopic(topic, person, topics.listOf(topic.group).indexOf(topic) + 1);
  // Pinned topics are picked from the group's whole list rather than from `shown`, so a first page
  // has them even when their own place is further down. They are described before the last filter
  // because canRead and status are read from the description.
  const describePage = (group: Group, person: Person, shown: Topic[], request: Fields) => {
    const canManage = group.isManager(person.userId, 'channels');
    // An empty cursor counts as none, but the text '0' is truthy and counts as a cursor; the
    // search route relies on that.
    const isFirst = !request.cursor && !request.q && !request.countryCode;
    const general = isFirst ? [describeGeneral(group, person, conditions.now())] : [];
    return {
      groupId: group.id,
      items: [...general, ...shown.map((topic) => describe(topic, person))],
      canManage,
      canCreate: canManage,
      orderRevision: topics.orderRevision(group),
      ...(isFirst && {
        pinnedTopics: topics
          .listOf(group)
          .filter(({ subscriptions }) => subscriptions.get(person)?.pinned)
          .map((topic) => describe(topic, person))
          .filter(({ canRead, status }) => canRead && status === 'active'),
      }),
    };
  };
  const requireOperator = (group: Group, { userId }: Person) =>
    group.requireManager(userId, 'channels');
  // A request without orderRevision skips the comparison. Both order routes call this before
  // topics.reorder, so a stale revision leaves the order as it was.
  const requireOrder = (group: Group, { orderRevision }: Fields) => {
    if (orderRevision === undefined || orderRevision === topics.orderRevision(group)) return;
    throw new ApiRefusal(409, ApiCode.refused, 'The order has changed');
  };

  return {
    'GET /groups/*/topics': (person, request, groupId = '') => {
      const group = groupFor(person, groupId);
      const { items, next } = pageOf(topics.listOf(group), request);
      const page = describePage(group, person, items, queryOf(request));
      // When `next` is 0 there is nothing further: hasMore is false, and spreading 0 adds no
      // nextCursor.
      return { ...page, hasMore: next > 0, ...(next && { nextCursor: String(next) }) };
    },
    'GET /groups/*/topics/search': (person, request, groupId = '') => {
      const group = groupFor(person, groupId);
      const query = queryOf(request);
      // Without q this is an empty text, which every topic contains, so the region alone decides.
      const sought = String(query.q ?? '').toLowerCase();
      // A region code that is missing or empty in the query matches every topic; those given must
      // all match exactly, in upper and lower case too.
      const found = topics.listOf(group).filter(({ title, description, profile }) => {
        const { region } = profile;
        const isThere = (['countryCode', 'subdivisionCode', 'cityCode'] as const).every(
          (name) => !query[name] || query[name] === region[name],
        );
        return isThere && `${title} ${description}`.toLowerCase().includes(sought);
      });
      const { items, next } = pageOf(found, request);
      // The cursor is forced to '0' so that describePage never takes a search result for a first
      // page; otherwise a search without q and countryCode would get the general topic and the
      // pinned ones as well.
      const page = describePage(group, person, items, { ...query, cursor: '0' });
      return { ...page, hasMore: next > 0, ...(next && { nextCursor: String(next) }) };
    },
    'GET /groups/*/topics/regions': (person, request, groupId = '') => {
      groupFor(person, groupId);
      return listRegions(queryOf(request));
    },
    'GET /groups/*/topics/*': (person, _request, groupId = '', topicId = '') => {
      const group = groupFor(person, groupId);
      return topicId === GENERAL
        ? describeGeneral(group, person, conditions.now())
        : describe(topics.get(group, topicId), person);
    },
    'POST /groups/*/topics': (person, request, groupId = '') => {
      const group = groupFor(person, groupId);
      requireOperator(group, person);
      const fields = fieldsOf(request);
      // Called for its check alone, so a bad title is refused before the request id is looked at.
      textIn(fields, 'title', 80);
      // Creation is handed to repeated.once as a function, under the person and the requestId, so
      // it doesn't run merely because this route was reached.
      const create = () => topics.create(group, person, readTopicTerms(fields));
      return describe(repeated.once(person, textIn(fields, 'requestId'), create), person);
    },
    'PATCH /groups/*/topics/*': (person, request, groupId = '', topicId = '') => {
      const topic = topics.get(groupFor(person, groupId), topicId);
      const fields = fieldsOf(request);
      const { permissions } = topicRights(topic, person);
      const terms = readTopicTerms(fields);
      const { template, access, ...profile } = terms;
      // Template and access need editAccess, while any other key of the terms needs editProfile.
      // With editProfile alone, a change of access fails the first half, and the person then has
      // to be a manager of the group's channels. A profile key counts even when its value is
      // undefined, since the keys are counted.
      const isAllowed =
        (permissions.editAccess || !(template || access)) &&
        (permissions.editProfile || Object.keys(profile).length === 0);
      if (!isAllowed) requireOperator(topic.group, person);
      // The revision has to come as text: for revision 3, "3" passes, while the number 3 or a
      // missing field is refused. This stands before topics.change, so a refused request changes
      // nothing.
      if (fields.revision !== String(topic.revision)) {
        throw new ApiRefusal(409, ApiCode.refused, 'The topic has changed');
      }
      // The status is read only when it was sent and the person has manageLifecycle. Otherwise
      // `status` is false, and spreading false adds nothing to the terms.
      const isMoved = fields.status !== undefined && permissions.manageLifecycle;
      const status = isMoved && choiceIn(fields, 'status', ['active', 'archived']);
      topics.change(topic, { ...terms, ...(status && { status }) });
      return describe(topic, person);
    },
    'PUT /groups/*/topics/order': (person, request, groupId = '') => {
      const group = groupFor(person, groupId);
      requireOperator(group, person);
      const fields = fieldsOf(request);
      requireOrder(group, fields);
      const topicId = textIn(fields, 'topicId', 128);
      const anchor = textIn({ anchor: fields.beforeTopicId ?? fields.afterTopicId }, 'anchor', 128);
      // The moved topic is taken out before the neighbour is sought, so positions refer to the
      // remaining ones, and naming the topic as its own neighbour is refused below.
      const ids = topics
        .listOf(group)
        .map(({ id }) => id)
        .filter((id) => id !== topicId);
      if (!ids.includes(anchor)) throw invalidRequest('The neighbour is unknown');
      // With a, b, c, d and d moved before b, the rest is a, b, c; b is at 1, so d goes in at 1
      // and gives a, d, b, c. Moved after b it goes in at 2 and gives a, b, d, c.
      ids.splice(ids.indexOf(anchor) + (fields.beforeTopicId ? 0 : 1), 0, topicId);
      topics.reorder(group, ids);
      // Empty fields make describePage build a first page, with the general topic and the pinned
      // ones, from the new order.
      const page = describePage(group, person, topics.listOf(group).slice(0, 30), {});
      return { ...page, hasMore: topics.listOf(group).length > 30 };
    },
    'PUT /groups/*/topics/order/batch': (person, request, groupId = '') => {
      const group = groupFor(person, groupId);
      requireOperator(group, person);
      const fields = fieldsOf(request);
      requireOrder(group, fields);
      const topicIds = textsIn(fields, 'topicIds', 300);
      topics.reorder(group, topicIds);
      return {
        groupId: group.id,
        orderRevision: topics.orderRevision(group),
        nextCursor: String(topicIds.length),
      };
    },
    'PUT /groups/*/topics/*/presence': (person, request, groupId = '', topicId = '') => {
      const group = groupFor(person, groupId);
      // The general topic keeps no watchers, so the whole group is counted and the body isn't
      // read.
      if (topicId === GENERAL) return { memberCount: group.members.size };
      const { watchers, members } = topics.get(group, topicId);
      const fields = fieldsOf(request);
      const observedAt = wholeIn(fields, 'observedAt', 1, Number.MAX_SAFE_INTEGER);
      const state = choiceIn(fields, 'state', ['foreground', 'background']);
      topics.presence.push({ person, topicId, state, observedAt });
      // Watchers are kept by person, so repeated foreground reports count once, and a background
      // report from somebody who wasn't watching changes nothing.
      if (state === 'foreground') watchers.add(person);
      else watchers.delete(person);
      return { onlineCount: watchers.size, memberCount: members.size };
    },
    'PUT /groups/*/topics/*/membership': (person, request, groupId = '', topicId = '') => {
      const topic = topics.get(groupFor(person, groupId), topicId);
      const joined = flagIn(fieldsOf(request), 'joined');
      const rights = topicRights(topic, person);
      // Joining again is accepted even if the topic has since closed to newcomers, and leaving
      // needs no right.
      if (joined && !rights.joined && !rights.canJoin) {
        throw new ApiRefusal(403, ApiCode.permission, 'The topic is for others');
      }
      if (joined) topic.members.add(person);
      else topic.members.delete(person);
      return { joined };
    },
    'GET /groups/*/topics/*/permissions': (person, request, groupId = '', topicId = '') => {
      const topic = topics.get(groupFor(person, groupId), topicId);
      // The rights are those of the person named in the query, who has to be a member of the group
      // as well as the asker.
      const member = people.get(request.query.get('userId') ?? '');
      const { canRead, canPost, permissions, source } = topicRights(topic, member);
      const { read, post } = topic.access;
      // A title listed for both reading and posting appears twice here, yet once in
      // matchedTitleIds, because that list is filtered from the member's own titles.
      const titleIds = [...read.titleIds, ...post.titleIds];
      const { titles } = topic.group.requireMember(member.userId);
      return {
        groupId,
        topicId,
        userId: member.userId,
        canRead,
        canPost,
        permissions,
        source,
        matchedTitleIds: titles
          .map(({ titleId }) => titleId)
          .filter((titleId) => titleIds.includes(titleId)),
      };
    },
    'GET /groups/*/titles/*/channel-references': (person, _request, groupId = '', titleId = '') => {
      const group = groupFor(person, groupId);
      const channels = topics
        .listOf(group)
        .filter(({ access }) =>
          [...access.read.titleIds, ...access.post.titleIds].includes(titleId),
        )
        .map(({ id, title }) => ({ channelId: id, title }));
      return { groupId, titleId, channels };
    },
  };
}
