/*
 * Answers the calls about following, friends, blocks, presence and friend applications. Most
 * changes are built by `changeRoute` and most lists by `listRoute`, each from a small function
 * that says what to change or whom to list; the wrappers do the reading, announcing, paging and
 * describing. The state lives in `relationships`, `applications` and the other shared parts, and
 * answers are worked out from it on each call. Friend applications name the other person by user
 * id, while the relationship routes use the public `socialUid`.
 */
import type { StandinRequest } from '../../http';
import type { Postman } from '../chats/Postman';
import { choiceIn, countIn, fieldsOf, flagIn, noteIn, queryOf, textIn } from '../fields';
import { describePerson } from '../people/describePerson';
import type { FriendApplications } from '../people/FriendApplications';
import type { People, Person } from '../people/People';
import type { Presence } from '../people/Presence';
import type { PrivacySwitches } from '../people/PrivacySwitches';
import type { PrivatePermissions } from '../people/PrivatePermissions';
import type { Relationships } from '../people/Relationships';
import type { RepeatedRequests } from '../RepeatedRequests';
import type { Routes } from './route';

type SocialParts = {
  people: People;
  relationships: Relationships;
  applications: FriendApplications;
  permissions: PrivatePermissions;
  presence: Presence;
  privacy: PrivacySwitches;
  postman: Postman;
  repeated: RepeatedRequests;
};

/** Whom people follow, block and want as friends. */
export function createSocialRoutes(parts: SocialParts): Routes {
  const { people, relationships, applications, permissions, presence, privacy } = parts;
  const { postman, repeated } = parts;

  // Everything is told from the side of `person`: `following` and `follower` ask the same question
  // with the two people swapped. A remaining count of 0 is what makes `canSend` false.
  const describeRelationship = (person: Person, other: Person) => {
    const remainingMessages = permissions.remaining(person, other);
    return {
      socialUid: other.socialUid,
      following: relationships.follows(person, other),
      follower: relationships.follows(other, person),
      friend: relationships.areFriends(person, other),
      blocked: relationships.blocks(person, other),
      canSend: remainingMessages !== 0,
      remainingMessages,
    };
  };
  // For somebody who hides their presence the `online` key is missing altogether, so a reader must
  // look at `onlineVisible` first.
  const describePresence = (other: Person) => {
    const { onlineVisible } = privacy.of(other);
    return { onlineVisible, ...(onlineVisible && { online: presence.isOnline(other) }) };
  };
  /** A change towards another person, whom the public id names. */
  const changeRoute =
    (change: (person: Person, other: Person) => void) =>
    (person: Person, request: StandinRequest) => {
      const other = people.getByPublicId(textIn(fieldsOf(request), 'socialUid'));
      change(person, other);
      // Both are told, as a follow or a block alters the relationship as either of them sees it.
      // It comes after the change, so that whoever asks again finds the new state.
      for (const each of [person, other]) postman.announcePrivateChange(each);
      // Described after the change, so the caller gets the new state without asking again.
      return describeRelationship(person, other);
    };
  // `isListed` gets the asker first and the candidate second; swapping them turns the people
  // followed into followers.
  const listRoute =
    (isListed: (person: Person, other: Person) => boolean) =>
    (person: Person, request: StandinRequest) => {
      const query = queryOf(request);
      const listed = people.list().filter((other) => isListed(person, other));
      const offset = countIn(query, 'offset', 0, Number.MAX_SAFE_INTEGER);
      // With five people listed, offset 2 and limit 2, `end` is 4: two people are shown,
      // `totalCount` is 5 and `hasMore` is true.
      const end = offset + countIn(query, 'limit', listed.length, 100);
      return {
        users: listed.slice(offset, end).map((other) => ({
          ...describePerson(other),
          ...describeRelationship(person, other),
          ...describePresence(other),
          followedAt: isoTime(relationships.followsSince(other, person)),
        })),
        totalCount: listed.length,
        hasMore: listed.length > end,
      };
    };

  // Kept apart from the table because its route adds `unreadCount` to the page.
  const followers = listRoute((person, other) => relationships.follows(other, person));
  // Counts over all people and not over the page shown, so `unreadCount` doesn't depend on offset
  // or limit.
  const newFollowersOf = (person: Person) =>
    people.list().filter((other) => relationships.isNewFollower(person, other));

  return {
    'POST /social/follow': changeRoute((person, other) => relationships.follow(person, other)),
    'DELETE /social/follow': changeRoute((person, other) => relationships.unfollow(person, other)),
    'GET /social/following': listRoute((person, other) => relationships.follows(person, other)),
    'GET /social/followers': (person, request) => ({
      ...followers(person, request),
      unreadCount: newFollowersOf(person).length,
    }),
    'POST /social/followers/read': (person) => {
      // The list is complete before the loop starts, so noticing one follower can't make the loop
      // skip another.
      for (const other of newFollowersOf(person)) relationships.noticeFollower(person, other);
      return {};
    },
    'GET /social/friends': listRoute((person, other) => relationships.areFriends(person, other)),
    'GET /social/relationship': (person, request) =>
      describeRelationship(person, people.getByPublicId(textIn(queryOf(request), 'socialUid'))),
    'GET /social/privacy': (person) => ({
      blockStrangers: relationships.refusesStrangers(person),
    }),
    'PUT /social/privacy': (person, request) => {
      const blockStrangers = flagIn(fieldsOf(request), 'blockStrangers');
      relationships.refuseStrangers(person, blockStrangers);
      return { blockStrangers };
    },
    'POST /social/block': changeRoute((person, other) => relationships.block(person, other)),
    'DELETE /social/block': changeRoute((person, other) => relationships.unblock(person, other)),
    'GET /social/blocks': (person) => ({ userIds: relationships.blockedBy(person) }),
    'GET /friend-applications': (person) => ({ applications: applications.listOf(person) }),
    'POST /friend-applications': (person, request) => {
      const fields = fieldsOf(request);
      // Found outside `once`, so this lookup is made on a repeated request too; only the
      // application itself is held to one time.
      const other = people.get(textIn(fields, 'targetUserId'));
      return repeated.once(person, textIn(fields, 'requestId'), () => {
        applications.apply(person, other, noteIn(fields, 'reason'));
        return {};
      });
    },
    'POST /friend-applications/decision': (person, request) => {
      const fields = fieldsOf(request);
      const action = choiceIn(fields, 'action', ['accept', 'refuse']);
      // `choiceIn` leaves two possible actions, so whatever isn't "accept" here is "refuse".
      applications.decide(person, people.get(textIn(fields, 'targetUserId')), action === 'accept');
      return {};
    },
  };
}

/**
 * Tests for undefined and not for a falsy value, so a time of 0 still gives a date. In the lists,
 * `followedAt` is empty for somebody who doesn't follow the asker.
 */
function isoTime(time: number | undefined): string {
  return time === undefined ? '' : new Date(time).toISOString();
}
