/*
 * Checks how the selection of senders gathers what scrolls past, on fake timers so that its wait
 * of 250 ms can be stepped through exactly. Messages go in through `see` or `expect`, and the
 * tests read the resulting ids and count how often subscribers are told.
 */
import { receivedMessage } from '@/im/model/testing/messageFixtures';
import { SenderSelection } from './SenderSelection';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * One message for each sender, in the given order.
 */
const from = (...senders: string[]) =>
  senders.map((senderUserId) => receivedMessage({ senderUserId }));

test('a drag past many senders asks once, for those in sight and as many others as fit', () => {
  const selection = new SenderSelection('me', from('a'));
  const heard = jest.fn();
  selection.subscribe(heard);
  expect(selection.getState().userIds).toEqual(['a', 'me']);

  // 98 writers, which with "a" and "me" make exactly 100. Each call replaces the one before and
  // starts the wait anew, so only the last, "n97", is left to be added.
  const writers = Array.from({ length: 98 }, (_, index) => `n${String(index).padStart(2, '0')}`);
  for (const writer of writers) selection.see(from(writer));
  jest.advanceTimersByTime(249);
  expect(heard).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(selection.getState().userIds).toEqual(['a', 'me', 'n97']);

  // All 98 at once: the selection fills up to its limit of 100 without dropping anybody.
  selection.see(from(...writers));
  jest.advanceTimersByTime(250);
  expect(selection.getState().userIds).toHaveLength(100);
  // One more than fits. The newcomer and the user's own id have to be in, so an earlier sender,
  // "n97", makes room.
  selection.see(from('z'));
  jest.advanceTimersByTime(250);
  const { userIds } = selection.getState();
  expect(userIds).toHaveLength(100);
  expect(userIds).toEqual(expect.arrayContaining(['a', 'me', 'z']));
  expect(userIds).not.toContain('n97');

  // Neither call may tell subscribers: "a" and "z" are in already, and a system message has no
  // sender that counts. So it stays at three changes.
  selection.see(from('a', 'z'));
  selection.see([receivedMessage({ senderUserId: 'system', system: true })]);
  jest.advanceTimersByTime(250);
  expect(heard).toHaveBeenCalledTimes(3);
});

test('messages that load count until the list tells what is seen', () => {
  const selection = new SenderSelection('me', []);
  selection.expect(from('a'));
  jest.advanceTimersByTime(250);
  selection.see(from('a'));
  // Comes after the list has reported something seen, so "b" is ignored.
  selection.expect(from('b'));
  jest.advanceTimersByTime(250);
  expect(selection.getState().userIds).toEqual(['a', 'me']);
});
