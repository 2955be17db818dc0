/*
 * Drives the queue with a fake `send` that records each try, while a mutable `state` switches
 * connection, session and failure between steps.
 */
import { createNativeImVisibleReadQueue } from './visibleReadQueue';

const settle = () => new Promise((resolve) => setTimeout(resolve));

function open() {
  const sent: number[] = [];
  const errors = jest.fn();
  const state = { isOnline: true, isCurrent: true, fails: false };
  const queue = createNativeImVisibleReadQueue(() => state.isOnline);
  const add = (readAt: number, key = 'group:g1') =>
    queue.add({
      key,
      readAt,
      isCurrent: () => state.isCurrent,
      send: async () => {
        // Recorded before the failure, so `sent` counts tries and not successes.
        sent.push(readAt);
        if (state.fails) throw new Error('offline');
      },
      onError: errors,
    });
  return { ...queue, add, sent, errors, state };
}

test('after a mark on its way only the newest one is sent', async () => {
  const { add, sent } = open();
  for (const readAt of [1, 3, 2, 4]) add(readAt);
  add(9, 'group:g2');
  await settle();
  // Mark 1 goes out within `add`. While it is under way 3 waits, 2 is refused as older, and 4
  // replaces 3. The other group doesn't wait for any of this.
  expect(sent).toEqual([1, 9, 4]);
});

test('a mark waits for the connection, and after a failure for the next try', async () => {
  const { add, flush, sent, errors, state } = open();
  state.isOnline = false;
  add(1);
  add(2);
  await settle();
  expect(sent).toEqual([]);
  Object.assign(state, { isOnline: true, fails: true });
  flush();
  await settle();
  expect(errors).toHaveBeenCalledTimes(1);
  state.fails = false;
  flush();
  await settle();
  flush();
  await settle();
  // Mark 2 replaced 1 while offline, failed once and was kept. The second flush delivers it, and
  // the third finds nothing left.
  expect(sent).toEqual([2, 2]);
});

test('marks of a session that has ended are neither sent nor reported', async () => {
  const { add, flush, sent, errors, state } = open();
  state.fails = true;
  add(1);
  // The send has begun but its failure isn't handled yet, so the entry is dropped without a
  // report.
  state.isCurrent = false;
  await settle();
  flush();
  await settle();
  expect(sent).toEqual([1]);
  expect(errors).not.toHaveBeenCalled();
});
