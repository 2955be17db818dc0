/*
 * Puts a switch in front of the chat routes that send, list, recall, delete and mark messages as
 * read. For each of these calls the `conversationType` in the fields decides whether a `Talk`
 * found by `targetId` takes it or the route of the same name in `chats`. Routes that exist only in
 * `chats` are passed on unchanged.
 */
import type { Conditions } from '../../conditions';
import { isRecord, type StandinRequest } from '../../http';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { fieldsOf, textIn } from '../fields';
import type { Person } from '../people/People';
import { describeTalkHistory, describeTalkMessage } from '../topics/describeTalk';
import type { Talk } from '../topics/Talk';
import type { Routes } from './route';

const TALKS = ['CHANNEL', 'THREAD'];

/** Topics, channels and threads take the calls of all chats; what isn't theirs goes on to `chats`. */
export function createTalkRoutes(
  conditions: Conditions,
  chats: Routes,
  find: (targetId: string) => Talk | undefined,
): Routes {
  const talkIn = (request: StandinRequest): Talk => {
    // An unknown target ends in a 404 here, so the handlers can rely on having a talk.
    const talk = find(textIn(fieldsOf(request), 'targetId'));
    if (!talk) throw new ApiRefusal(404, ApiCode.missing, 'No such conversation');
    return talk;
  };
  const messageRoute =
    (act: (talk: Talk, person: Person, messageId: string) => void) =>
    (person: Person, request: StandinRequest) => {
      act(talkIn(request), person, textIn(fieldsOf(request), 'messageId'));
      return {};
    };

  const routes: Routes = {
    'POST /transport/messages/send': (person, request) => {
      const fields = fieldsOf(request);
      // Checked before the talk is looked up, so a message without content is refused even when
      // the target doesn't exist.
      if (!isRecord(fields.content)) throw invalidRequest('content is missing');
      const talk = talkIn(request);
      const draft = {
        clientMessageId: textIn(fields, 'clientMessageId'),
        objectName: textIn(fields, 'objectName'),
        content: fields.content,
      };
      const message = talk.send(person, draft, conditions.now());
      return describeTalkMessage(talk, message, person, textIn(fields, 'conversationType'));
    },
    'POST /transport/messages/history': (person, request) =>
      describeTalkHistory(talkIn(request), person, fieldsOf(request)),
    'POST /transport/messages/revoke': messageRoute((talk, person, id) =>
      talk.recall(person, id, conditions.now()),
    ),
    'POST /transport/messages/delete': messageRoute((talk, person, id) => talk.delete(person, id)),
    'POST /transport/conversations/read': (person, request) => {
      talkIn(request).read(person, textIn(fieldsOf(request), 'readSequence'));
      return {};
    },
  };
  const shared = Object.entries(routes).map(([name, route]): [string, Routes[string]] => [
    name,
    (person, request, ...parts) => {
      // A missing type becomes the text "undefined", which isn't in `TALKS`, so such a call goes
      // to `chats`.
      const isTalk = TALKS.includes(String(fieldsOf(request).conversationType));
      // If `chats` has no route of that name, the call answers undefined instead of failing.
      return (isTalk ? route : chats[name])?.(person, request, ...parts);
    },
  ]);
  // The order matters: the switches must come last to replace the routes of the same name. They
  // still reach the replaced ones, since `chats` itself isn't altered.
  return { ...chats, ...Object.fromEntries(shared) };
}
