/*
 * Runs the store-reading hooks, the operation scopes and the scoped state as a screen would.
 * open() makes a fresh store and ties a writer and a wrapper to it, so what a test writes reaches
 * the hook it has rendered; signIn() adds a payload for 'me', because an operation scope needs a
 * user. The wrapper reads isSelected while it renders, so a test sets that variable first and
 * rerenders afterwards.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { firstNativeImState } from './firstNativeImState';
import { createNativeImStore, NativeImContext } from './nativeImStore';
import { createNativeImWriter } from './nativeImWriter';
import { NativeImSceneActivityContext } from './sceneFocus';
import { messagingPayload } from './testing/signIn';
import { useNativeImFields } from './useNativeIm';
import {
  useNativeImFocusedOperationScope,
  useNativeImOperationScope,
} from './useNativeImOperationScope';
import { useScopedState } from './useScopedState';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

let isSelected = true;

function open() {
  const store = createNativeImStore(firstNativeImState());
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={store}>
      <NativeImSceneActivityContext value={{ selected: isSelected, visible: true }}>
        {children}
      </NativeImSceneActivityContext>
    </NativeImContext>
  );
  return { writer: createNativeImWriter(store), wrapper };
}

function signIn() {
  const opened = open();
  opened.writer.write({ payload: messagingPayload('me') });
  return opened;
}

beforeEach(() => {
  // The focus test turns this off on its way; had it failed there, the tests after it would begin
  // with the screen at the back.
  isSelected = true;
});

test('a screen is drawn anew only for the fields that it names', () => {
  const { writer, wrapper } = open();
  const draw = jest.fn(() => useNativeImFields('payload', 'connection'));
  const { result } = renderHook(draw, { wrapper });
  const first = result.current;
  // The picker compares 'payload' and 'connection' with Object.is, finds both the same and hands
  // back the object it held, so React has nothing to redraw and the count stays at 1.
  act(() => writer.write({ error: 'x' }));
  expect(draw).toHaveBeenCalledTimes(1);
  act(() => writer.write({ connection: 'connected' }));
  expect(result.current).toEqual({ ...first, connection: 'connected' });
});

describe('an operation', () => {
  const start = (opened = signIn()) => ({
    ...opened,
    ...renderHook((key: string) => useNativeImOperationScope(key), {
      initialProps: 'group-join:1',
      wrapper: opened.wrapper,
    }),
  });

  // A key or a screen that changes replaces or empties holder.latest; the user and the generation
  // are also compared with the session itself. The wallet session lies outside the store, so its
  // row changes it through its own module.
  test.each<[string, (world: ReturnType<typeof start>) => void]>([
    ['another target', ({ rerender }) => rerender('group-join:2')],
    ['the screen being left', ({ unmount }) => unmount()],
    ['another user', ({ writer }) => writer.write({ payload: messagingPayload('you') })],
    ['a new session of the same user', ({ writer }) => writer.raiseGeneration()],
    [
      'another wallet session',
      () => {
        const nobody = { accountId: null, deviceId: null, sessionId: null, terminalStatus: null };
        updateWalletCoreSessionScope(nobody, true);
      },
    ],
  ])('ends with %s', (_name, change) => {
    const world = start();
    // Taken before the change, as a callback under way would hold it: after a rerender
    // result.current may already belong to the next scope.
    const isCurrent = world.result.current;
    act(() => world.writer.write({ connection: 'connected' }));
    expect(isCurrent()).toBe(true);
    act(() => change(world));
    expect(isCurrent()).toBe(false);
  });

  test('of nobody never counts', () => {
    // open() writes no payload, so there is no userId, and isCurrent demands one.
    expect(start(open()).result.current()).toBe(false);
  });
});

test('what began before the screen went to the back stays inactive when it returns', () => {
  const { wrapper } = signIn();
  const { result, rerender } = renderHook(() => useNativeImFocusedOperationScope('x'), { wrapper });
  const { isActive, isCurrent } = result.current;
  expect(isActive()).toBe(true);
  // Going back stores a new focus record in the holder, and returning stores a third one. The
  // first isActive still compares with its own record, so it stays false, while the newest one
  // follows `selected`.
  for (const selected of [false, true]) {
    isSelected = selected;
    rerender(undefined);
    expect(isActive()).toBe(false);
    expect(result.current.isActive()).toBe(selected);
  }
  expect(isCurrent()).toBe(true);
});

test('state of one scope is neither seen nor changed under another', () => {
  const { result, rerender } = renderHook((scope: string) => useScopedState(scope, 0), {
    initialProps: 'a',
  });
  const [, setOfA] = result.current;
  act(() => setOfA((count) => count + 1));
  expect(result.current[0]).toBe(1);
  rerender('b');
  expect(result.current[0]).toBe(0);
  act(() => result.current[1](5));
  // The setter of 'a' finds 'b' as the held scope and returns the state untouched, so the 5 stays.
  act(() => setOfA(9));
  expect(result.current[0]).toBe(5);
});
