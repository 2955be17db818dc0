/*
 * Runs a new task runner for each test on fake timers and asserts which hashes its handlers
 * recorded in `done`, and in what order. Advancing the clock by 0 ms lets promises settle without
 * ending a pause, so what runs at once can be told from what has to wait. Tasks go in through the
 * runner, while their fate is read from the queue module.
 */
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { queryById } from './taskQueue';
import { createTaskRunner } from './taskRunner';

const payload = (txHash: string) => ({ txHash, network: Network.BSC });

let runner: ReturnType<typeof createTaskRunner>;
let stop: () => void;
let done: string[];

beforeEach(() => {
  jest.useFakeTimers();
  done = [];
  runner = createTaskRunner();
  stop = runner.start();
});

afterEach(() => {
  // Stopping comes first: the runner unsubscribes, so setting the status back to active starts no
  // batch.
  stop();
  setAppStatus('active');
  jest.useRealTimers();
});

function follow() {
  runner.registerHandler('checkTxStatus', async ({ params }) => {
    await Promise.resolve();
    done.push(params.txHash);
  });
}

const enqueue = (...hashes: string[]) =>
  hashes.map((hash) => runner.enqueueTask('checkTxStatus', payload(hash), 'low'));

test('tasks start at once, one after another, and take a break after two', async () => {
  follow();
  enqueue('1', '2', '3');
  await jest.advanceTimersByTimeAsync(0);
  expect(done).toEqual(['1', '2']);
  await jest.advanceTimersByTimeAsync(5000);
  expect(done).toEqual(['1', '2', '3']);
  expect(jest.getTimerCount()).toBe(0);
});

test('priorities do not wait for each other', async () => {
  runner.registerHandler('checkTxStatus', ({ params, priority }) => {
    done.push(params.txHash);
    // The promise that never settles keeps the low priority occupied: 'behind' does not start even
    // after the time of twelve pauses of 5000 ms.
    return priority === 'low' ? new Promise(() => undefined) : Promise.resolve();
  });
  enqueue('slow', 'behind');
  runner.enqueueTask('checkTxStatus', payload('quick'));
  await jest.advanceTimersByTimeAsync(60_000);
  expect(done).toEqual(['slow', 'quick']);
});

test('a failure is kept on its task and keeps nobody else waiting', async () => {
  const [lost = ''] = enqueue('lost');
  await jest.advanceTimersByTimeAsync(0);
  expect(queryById(lost)?.errorMessage).toBe('No handler registered for method checkTxStatus');

  runner.registerHandler('checkTxStatus', async ({ params }) => {
    if (params.txHash === 'broken') throw { code: 1 };
    done.push(params.txHash);
  });
  const [broken = '', fine = ''] = enqueue('broken', 'fine');
  await jest.advanceTimersByTimeAsync(0);
  // A thrown value that is no Error is stored as its JSON text, and the batch goes on to 'fine',
  // whose success removes it from the queue.
  expect(queryById(broken)).toMatchObject({ status: 'failed', errorMessage: '{"code":1}' });
  expect(queryById(fine)).toBeUndefined();
  expect(done).toEqual(['fine']);
});

test('in the background nothing starts, and the return to the app catches up', async () => {
  follow();
  setAppStatus('background');
  enqueue('1');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(done).toEqual([]);
  setAppStatus('active');
  await jest.advanceTimersByTimeAsync(0);
  expect(done).toEqual(['1']);
});
