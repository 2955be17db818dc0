/*
 * Serves the chat transport: sessions, messages, reactions, conversations and chat rooms. Most
 * requests name a conversation by type and target, which sideIn turns into the asker's own
 * ChatSide; the messenger or the side then does the work. Routes that act on one message and
 * answer with an empty object are made by messageRoute. Settings and reaction summaries are worked
 * out by the functions at the end.
 */
import { isRecord, type StandinRequest } from '../../http';
import { invalidRequest } from '../../wallet-core/envelope';
import type { ChatSide } from '../chats/ChatSide';
import type { Chats } from '../chats/Chats';
import { describeChat, describeMessage } from '../chats/envelopes';
import { readHistory } from '../chats/historyPages';
import { type Messenger, requireMessage } from '../chats/Messenger';
import { choiceIn, type Fields, fieldsOf, flagIn, textIn, textsIn, wholeIn } from '../fields';
import type { Groups } from '../groups/Groups';
import type { Person } from '../people/People';
import type { RealtimeServer } from '../realtime/RealtimeServer';
import { describeTopicNews } from '../topics/describeTopicNews';
import type { Topics } from '../topics/Topics';
import type { Routes } from './route';

const CHAT_TYPES = ['PERSON', 'GROUP', 'CHATROOM'] as const;
const MOST_FOUND = 50;

/** Messages and conversations. */
export function createTransportRoutes(
  chats: Chats,
  messenger: Messenger,
  realtime: RealtimeServer,
  groups: Groups,
  topics: Topics,
): Routes {
  const sideIn = (person: Person, fields: Fields): ChatSide =>
    chats.side(
      person,
      choiceIn(fields, 'conversationType', CHAT_TYPES),
      textIn(fields, 'targetId'),
    );
  // Wraps an action on one message into a route. The fields are handed on as well, since reactions
  // read their key from them; whatever the action returns is dropped.
  const messageRoute =
    (act: (side: ChatSide, messageId: string, fields: Fields) => void) =>
    (person: Person, request: StandinRequest) => {
      const fields = fieldsOf(request);
      act(sideIn(person, fields), textIn(fields, 'messageId'), fields);
      return {};
    };

  return {
    'POST /transport/session': (person, request) => {
      // With 0 as both the lowest and the highest value, only deviceFlag 0 fits. The result isn't
      // used, so the call serves as a check.
      wholeIn(fieldsOf(request), 'deviceFlag', 0, 0);
      return realtime.leases.grant(person);
    },
    'POST /transport/messages/send': (person, request) => {
      const fields = fieldsOf(request);
      const side = sideIn(person, fields);
      if (!isRecord(fields.content)) throw invalidRequest('content is missing');
      const message = messenger.send(side, {
        clientMessageId: textIn(fields, 'clientMessageId'),
        objectName: textIn(fields, 'objectName'),
        content: fields.content,
      });
      return describeMessage(message, side);
    },
    'POST /transport/messages/history': (person, request) => {
      const fields = fieldsOf(request);
      return readHistory(sideIn(person, fields), fields, chats.cursorGeneration);
    },
    'POST /transport/messages/revoke': messageRoute((side, id) => messenger.recall(side, id)),
    'POST /transport/messages/delete': messageRoute((side, id) => messenger.delete(side, id)),
    'POST /transport/messages/search': (person, request) => {
      // Lower-cased because textOf gives lower case too; otherwise a capital in the query would
      // never match.
      const sought = textIn(fieldsOf(request), 'query').toLowerCase();
      // Matches follow the order of the chats and, within each, of its messages. The cut to
      // MOST_FOUND comes last, so a chat early in the list can use up all 50 places.
      const found = chats
        .listOf(person)
        .flatMap((side) =>
          side.messages
            .filter(({ content, recalled }) => !recalled && textOf(content).includes(sought))
            .map((message) => describeMessage(message, side)),
        );
      return { messages: found.slice(0, MOST_FOUND) };
    },
    'POST /transport/reactions/add': messageRoute((side, id, fields) =>
      messenger.react(side, id, textIn(fields, 'key'), false),
    ),
    'POST /transport/reactions/remove': messageRoute((side, id, fields) =>
      messenger.react(side, id, textIn(fields, 'key'), true),
    ),
    'POST /transport/reactions/summaries': (person, request) => {
      const fields = fieldsOf(request);
      const side = sideIn(person, fields);
      const messageIds = textsIn(fields, 'messageIds', 100);
      // One entry per id asked for, in the same order; an id that isn't found gets an empty list,
      // so the rest are still answered.
      return {
        summaries: messageIds.map((messageId) => ({
          messageId,
          reactions: summarize(side, messageId),
        })),
      };
    },
    'GET /transport/conversations/list': (person) => ({
      conversations: chats.listOf(person).map((side) => ({
        ...describeChat(side),
        ...(side.log.type === 'GROUP' &&
          describeTopicNews(topics, groups.get(side.targetId), person)),
      })),
    }),
    'POST /transport/conversations/read': (person, request) => {
      const fields = fieldsOf(request);
      const side = sideIn(person, fields);
      // A messageId takes precedence over readSeq and is turned into that message's sequence. A
      // bare readSeq has to lie between 1 and the log's last sequence, so nobody can read ahead of
      // the conversation.
      side.read(
        fields.messageId === undefined
          ? wholeIn(fields, 'readSeq', 1, side.log.lastSequence)
          : requireMessage(side, textIn(fields, 'messageId')).sequence,
      );
      return {};
    },
    'POST /transport/conversations/settings': (person, request) => {
      const fields = fieldsOf(request);
      const type = choiceIn(fields, 'conversationType', CHAT_TYPES);
      changeSettings(chats.keptSide(person, type, textIn(fields, 'targetId')), fields);
      return {};
    },
    'POST /transport/chatrooms/join': (person, request) => {
      chats.rooms.join(textIn(fieldsOf(request), 'roomId', 64), person.userId);
      return {};
    },
    'POST /transport/chatrooms/leave': (person, request) => {
      chats.rooms.leave(textIn(fieldsOf(request), 'roomId', 64), person.userId);
      return {};
    },
  };
}

function changeSettings(side: ChatSide, fields: Fields): void {
  // The keys are the field names a request may use. Pinned and muted take either value, while
  // clearHistory and remove act on true alone: false is accepted and does nothing.
  const changes: Record<string, (isOn: boolean) => void> = {
    pinned: (isOn) => {
      side.pinned = isOn;
    },
    muted: (isOn) => {
      side.muted = isOn;
    },
    clearHistory: (isOn) => isOn && side.clear(),
    remove: (isOn) => isOn && side.remove(),
  };
  const asked = Object.keys(changes).filter((name) => fields[name] !== undefined);
  const [name = ''] = asked;
  // Both none and several are refused before anything is changed. Thus { muted: false } unmutes,
  // while { pinned: true, muted: true } changes neither.
  if (asked.length !== 1) throw invalidRequest('One change at a time');
  changes[name]?.(flagIn(fields, name));
}

/**
 * Keys whose set of reactors is empty are left out. A key with two reactors, one of them the owner
 * of this side, gives count 2 and reacted true.
 */
function summarize(side: ChatSide, messageId: string) {
  const reactions = side.find(messageId)?.reactions ?? new Map<string, Set<string>>();
  return [...reactions]
    .filter(([, reactors]) => reactors.size > 0)
    .map(([key, reactors]) => ({
      key,
      count: reactors.size,
      reacted: reactors.has(side.person.userId),
    }));
}

/**
 * The name is used only when content is null or undefined; an empty content stays empty and
 * doesn't fall back to it.
 */
function textOf(content: Record<string, unknown>): string {
  return String(content.content ?? content.name ?? '').toLowerCase();
}
