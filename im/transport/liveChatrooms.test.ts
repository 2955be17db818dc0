/*
 * Checks that a chatroom comment reaches only the listeners of its own room, that odd extras count
 * as a person's, and that a reset silences whoever is still subscribed.
 */
import { ImConversationType } from '@/im/model/imEnums';
import {
  dispatchImChatroomMessage,
  type LiveComment,
  resetImLiveChatrooms,
  subscribeImLiveComments,
} from './liveChatrooms';

test("comments reach their own room's listeners, and tell which are a robot's", () => {
  const heard: LiveComment[] = [];
  const comment = (text: string, extra?: string, targetId = 'room') =>
    dispatchImChatroomMessage({
      conversationType: ImConversationType.CHATROOM,
      targetId,
      text,
      extra,
    });
  const unsubscribe = subscribeImLiveComments('room', () => undefined);
  subscribeImLiveComments('room', (next) => heard.push(next));
  // Ending one subscription must leave the room's other one in place.
  unsubscribe();
  comment('robot', '{"source":"live-robot"}');
  for (const extra of ['', 'no JSON', 'null', '{}']) comment('person', extra);
  // Trimmed to nothing, so it is dropped before a listener is looked for.
  comment('  ');
  comment('elsewhere', '', 'other');
  expect(heard.map(({ text, robot }) => [text, robot])).toEqual([
    ['robot', true],
    ...Array.from({ length: 4 }, () => ['person', false]),
  ]);
  resetImLiveChatrooms();
  comment('late');
  expect(heard).toHaveLength(5);
});
