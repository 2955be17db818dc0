/*
 * Answers the calls about chats between two people as a table from method and path to handler. A
 * handler reads its fields, finds the other person through `people`, and composes the answer
 * afresh from the permissions, relationships, presence and chat sides in `parts`, so a change made
 * by one route shows in the next read of another. Changes that carry a `requestId` pass through
 * `changeRoute`; blocking somebody doesn't. Removing a chat and undoing it share one route, tied
 * together by the `removedAt` kept on the chat's side.
 */
import type { Conditions } from '../../conditions';
import type { StandinRequest } from '../../http';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { ChatSide } from '../chats/ChatSide';
import type { Chats } from '../chats/Chats';
import type { Postman } from '../chats/Postman';
import { choiceIn, countIn, type Fields, fieldsOf, queryOf, textIn, wholeIn } from '../fields';
import type { People, Person } from '../people/People';
import type { Presence } from '../people/Presence';
import type { PrivacySwitches } from '../people/PrivacySwitches';
import type { PrivatePermissions } from '../people/PrivatePermissions';
import type { Relationships } from '../people/Relationships';
import type { RepeatedRequests } from '../RepeatedRequests';
import type { Routes } from './route';

type PrivateParts = {
  conditions: Conditions;
  people: People;
  presence: Presence;
  privacy: PrivacySwitches;
  permissions: PrivatePermissions;
  relationships: Relationships;
  chats: Chats;
  postman: Postman;
  repeated: RepeatedRequests;
};

/**
 * In milliseconds, as it is added to `conditions.now()` and handed to `Date`: ten seconds.
 */
const UNDO_WINDOW = 10_000;
const PAGE_SIZE = 20;
const PREVIEW = 3;

/** Chats between two people: who may write, who asks to, and what is removed or cleared. */
export function createPrivateRoutes(parts: PrivateParts): Routes {
  const { conditions, people, presence, privacy, permissions, relationships, chats } = parts;
  const { postman, repeated } = parts;
  const isoNow = () => new Date(conditions.now()).toISOString();
  const otherIn = (fields: Fields, name = 'targetUserId') => people.get(textIn(fields, name));
  // The order of the two matters: it is the side of `person`, which names `other` as its target.
  // Removing or clearing through it acts on that side.
  const sideWith = (person: Person, other: Person) => chats.side(person, 'PERSON', other.userId);

  // `historyClearedAt` appears only once the clearing route has set it, because spreading an empty
  // value adds no key.
  const describeGovernance = (person: Person, other: Person) => {
    const { historyClearedAt } = sideWith(person, other);
    return {
      ...permissions.describe(person, other),
      ...(historyClearedAt && { historyClearedAt }),
    };
  };
  // Seen from `person`. Somebody who hides their presence reads as `online: false`, the same as
  // somebody who is away, and `onlineVisible` tells the two apart. Only a remaining count of
  // exactly 0 takes away `canSend`.
  const describe = (person: Person, other: Person) => {
    const { onlineVisible } = permissions.describe(person, other);
    const isBlocked = relationships.blocks(person, other);
    return {
      otherUserId: other.userId,
      otherSocialUid: other.socialUid,
      canSend: permissions.remaining(person, other) !== 0,
      status: isBlocked ? 'blocked' : 'open',
      online: onlineVisible && presence.isOnline(other),
      onlineVisible,
    };
  };

  /** A change that is repeated under its own id counts once. */
  const changeRoute =
    (act: (person: Person, fields: Fields) => unknown) =>
    (person: Person, request: StandinRequest) => {
      const fields = fieldsOf(request);
      // The id is kept per person, and the reading of all other fields happens inside `act`, so a
      // change must do its work there and not before `once`.
      return repeated.once(person, textIn(fields, 'requestId'), () => act(person, fields));
    };

  return {
    'GET /private/conversations': (person) => ({
      conversations: chats
        .listOf(person)
        .filter(({ log }) => log.type === 'PERSON')
        .map(({ targetId }) => describe(person, people.get(targetId))),
    }),
    'GET /private/state': (person, request) => ({
      conversation: describe(person, otherIn(queryOf(request), 'userId')),
    }),
    'GET /social/presence': (person, request) => {
      const other = people.getByPublicId(textIn(queryOf(request), 'socialUid'));
      // People see themselves as others may.
      const { onlineVisible } = other === person ? privacy.of(person) : describe(person, other);
      const online = onlineVisible && presence.isOnline(other);
      return { socialUid: other.socialUid, online, onlineVisible };
    },
    'POST /private/prepare': (person, request) => {
      // The refusal rests on the same `canSend` that the state route reports, so the two answers
      // can't disagree about the same moment.
      const conversation = describe(person, otherIn(fieldsOf(request)));
      if (conversation.canSend) return { conversation };
      throw new ApiRefusal(403, ApiCode.permission, 'This person takes no messages from you');
    },
    'POST /private/decision': (person, request) => {
      const fields = fieldsOf(request);
      // The result is dropped on purpose: the call is there for its check that the action is the
      // one this route knows.
      choiceIn(fields, 'action', ['block']);
      relationships.block(person, otherIn(fields));
      postman.announcePrivateChange(person);
      return {};
    },
    'GET /private/governance': (person, request) =>
      describeGovernance(person, otherIn(queryOf(request), 'userId')),
    'POST /private/governance/decision': changeRoute((person, fields) => {
      const other = otherIn(fields);
      const decision = choiceIn(fields, 'action', ['allow', 'ignore', 'revoke']);
      // The version that the caller last saw goes along with the decision; 0 is the lowest one
      // accepted.
      const version = wholeIn(fields, 'expectedVersion', 0, Number.MAX_SAFE_INTEGER);
      permissions.decide(person, other, decision, version);
      // Both sides are told, since the decision of one changes what the other may send.
      for (const each of [person, other]) postman.announcePrivateChange(each);
      return describeGovernance(person, other);
    }),
    'GET /private/requests': (person, request) => {
      const query = queryOf(request);
      const view = choiceIn(query, 'view', ['pending', 'ignored']);
      const start = countIn(query, 'cursor', 0, Number.MAX_SAFE_INTEGER);
      // Blocked people are taken out before the page is cut, so the cursor counts only those who
      // can be shown.
      const all = permissions
        .requesters(person, view === 'pending' ? 'request' : 'ignored')
        .filter((other) => !relationships.blocks(person, other));
      // With 45 requesters and cursor 20, `end` is 40, `hasMore` is true and `nextCursor` is "40".
      // With cursor 40, `end` is 60 and no cursor is given.
      const end = start + PAGE_SIZE;
      const hasMore = all.length > end;
      const requests = all.slice(start, end).map((other) => {
        return {
          ...describeGovernance(person, other),
          userId: other.userId,
          socialUid: other.socialUid,
          name: other.nickname,
          preview: previewOf(sideWith(person, other)),
        };
      });
      return { requests, hasMore, ...(hasMore && { nextCursor: String(end) }) };
    },
    'GET /private/privacy': (person) => privacy.of(person),
    'PUT /private/privacy': changeRoute((person, fields) => privacy.change(person, fields)),
    'POST /private/conversations/removal': changeRoute((person, fields) => {
      const side = sideWith(person, otherIn(fields));
      const serverNow = isoNow();
      if (choiceIn(fields, 'action', ['remove', 'undo']) === 'remove') {
        side.remove();
        // The very text that is answered is kept on the side, because undoing compares it letter
        // by letter.
        side.removedAt = serverNow;
        // A removal at 12:00:00.000Z can be undone until 12:00:10.000Z.
        const undoUntil = new Date(conditions.now() + UNDO_WINDOW).toISOString();
        return { removedAt: serverNow, undoUntil, serverNow };
      }
      const removedAt = textIn(fields, 'removedAt');
      const undoUntil = new Date(Date.parse(removedAt) + UNDO_WINDOW).toISOString();
      // The text must match the removal that is stored, so an earlier removal can't be undone in
      // place of the latest. Texts from `toISOString` sort as their times do in present-day years,
      // so `<` compares moments. The last moment still counts: for a removal at 12:00:05.000Z,
      // 12:00:15.000Z passes and 12:00:15.001Z is refused.
      if (removedAt !== side.removedAt || undoUntil < serverNow) {
        throw new ApiRefusal(409, ApiCode.refused, 'Too late to undo');
      }
      side.restore();
      return { removedAt, undoUntil, serverNow };
    }),
    'POST /private/history/clear': changeRoute((person, fields) => {
      const side = sideWith(person, otherIn(fields));
      side.clear();
      // One stored value serves this answer and later governance answers, so both name the same
      // moment.
      side.historyClearedAt = isoNow();
      return { clearedAt: side.historyClearedAt };
    }),
  };
}

/** The first messages of somebody who asks to be heard. */
function previewOf({ messages, person }: ChatSide) {
  // Filtering comes before cutting, so own and recalled messages don't use up the three places.
  // From an own message, a recalled one and then two of the other person, the preview holds those
  // last two. A message without `content` text shows as an empty one.
  return messages
    .filter(({ senderId, recalled }) => senderId !== person.userId && !recalled)
    .slice(0, PREVIEW)
    .map(({ messageId, content, sentAt }) => ({
      messageId,
      text: String(content.content ?? ''),
      sentAt: new Date(sentAt).toISOString(),
    }));
}
