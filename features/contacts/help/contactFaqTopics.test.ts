/*
 * Checks which topic a question leads to; "message limit for my UID" touches two, and uid comes
 * first.
 */
import { findContactFaqTopic } from './contactFaqTopics';

test.each([
  ['How do I invite friends to a LIVE room?', 'live'],
  ['Is there a message limit for my UID?', 'uid'],
  ['头像框怎么获得', 'frames'],
  ['   ', null],
  ['What time is it?', null],
])('"%s" is about %s', (question, topic) => {
  expect(findContactFaqTopic(question)).toBe(topic);
});
