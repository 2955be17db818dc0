/*
 * Runs the hook in a page under a real router and checks which reads start and whose outcome is
 * shown. The page writes the hook's state and its key setter to variables outside, where the tests
 * use them. Reads stay pending in `reads`, in the order they began, until a test answers or fails
 * them by index, which lets answers arrive late or out of order.
 */
import { act } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { type MemeReadContext, type MemeReadState, useMemeRead } from './useMemeRead';

jest.mock('@/api/log/captureError');
jest.mock('@/api/wallet-core/authorizedRequest', () => ({
  ensureWalletCoreSessionScope: async () => undefined,
}));

interface PendingRead {
  key: string;
  context: MemeReadContext;
  answer: (data: string) => void;
  fail: () => void;
}

let reads: PendingRead[];
let state: MemeReadState<string>;
let setKey: (key: string | null) => void;

/** Opens a page that reads its `key` parameter. */
async function openPage(autoRun = true) {
  reads = [];
  function Page() {
    const [key, set] = useState<string | null>('a');
    setKey = set;
    // Overwritten on each render, so the tests see the latest state.
    state = useMemeRead(
      key,
      (context) =>
        new Promise<string>((resolve, reject) => {
          reads.push({
            key: key ?? '',
            context,
            answer: resolve,
            fail: () => reject(new Error('OFF')),
          });
        }),
      autoRun,
    );
    return null;
  }
  // The second route gives the page somewhere to go out of sight.
  renderRouter({ page: Page, elsewhere: () => null }, { initialUrl: '/page' });
  await settle();
}

/**
 * Advancing by no time still lets waiting promise callbacks run, and `act` applies the renders
 * they cause.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(0));
async function answer(index: number, data: string) {
  reads[index]?.answer(data);
  await settle();
}

test('reads when the page comes into view and drops what comes after it has gone', async () => {
  await openPage();
  expect(state).toMatchObject({ loading: true, error: false, data: undefined });
  act(() => router.push('/elsewhere'));
  await answer(0, 'late');
  // A reader that does several steps can use this to stop midway once its page is gone.
  expect(() => reads[0]?.context.requireCurrent()).toThrow('SWAP_SCOPE_CHANGED');
  act(() => router.back());
  await settle();
  expect(state).toMatchObject({ loading: true, data: undefined });
  await answer(1, 'fresh');
  expect(state).toMatchObject({ loading: false, data: 'fresh' });
  // One read for each time the page came into view. Dropping the late answer is not a failure, so
  // nothing is reported.
  expect(reads).toHaveLength(2);
  expect(captureError).not.toHaveBeenCalled();
});

test('another key is another read, however late the first one answers', async () => {
  await openPage();
  act(() => setKey('b'));
  await settle();
  // The newer read answers first. The older one then finds that it is no longer the latest run and
  // leaves "B" in place.
  await answer(1, 'B');
  await answer(0, 'A');
  expect([state.data, reads.map(({ key }) => key)]).toEqual(['B', ['a', 'b']]);
  // The result of "b" is still stored, but its key no longer matches, so it is not shown.
  act(() => setKey(null));
  expect(state).toMatchObject({ loading: false, error: false, data: undefined });
});

test('a new session reads again', async () => {
  await openPage();
  await answer(0, 'old');
  const session = { accountId: 'x', deviceId: 'd', sessionId: 's', terminalStatus: null };
  act(() => updateWalletCoreSessionScope(session));
  // Looked at before the second read has begun: the old session's data must vanish at once, not
  // when new data arrives.
  expect(state).toMatchObject({ loading: true, data: undefined });
  await settle();
  await answer(1, 'new');
  expect(state.data).toBe('new');
});

test('a failure is reported and can be tried again', async () => {
  await openPage();
  reads[0]?.fail();
  await settle();
  expect(state).toMatchObject({ loading: false, error: true });
  expect(captureError).toHaveBeenCalledWith(expect.any(Error), { operation: 'bitget_meme_read' });
  // `run` really returns a promise. `void` keeps it from `act`, which would otherwise treat the
  // callback as asynchronous and need awaiting.
  act(() => void state.run());
  expect(state).toMatchObject({ loading: true, error: false });
  await settle();
  await answer(1, 'here');
  expect(state.data).toBe('here');
});

test('a read on demand waits for its button; of two presses the second counts', async () => {
  await openPage(false);
  expect([reads.length, state.loading]).toEqual([0, false]);
  // Settling after each press lets both reads begin. Without it the first run would be overtaken
  // before it called `read`, and there would be no second entry to answer.
  for (const _press of ['first', 'second']) {
    act(() => void state.run());
    await settle();
  }
  await answer(1, 'second');
  await answer(0, 'first');
  expect(state).toMatchObject({ data: 'second', loading: false });
});
