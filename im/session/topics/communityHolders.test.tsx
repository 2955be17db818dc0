/*
 * Tests the two hooks that hold community data for a screen, one for a single value and one for a
 * paged list. Each test renders a hook inside a real store and a scene that can be covered, with a
 * loader whose promises stay open until the test settles them. That makes the moments between
 * request and answer visible: what is shown while busy, after a change of user or target, and
 * after each kind of failure.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { HttpStatusError } from '@/api/http/errors';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore, NativeImContext } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { NativeImSceneActivityContext } from '../sceneFocus';
import { messagingPayload } from '../testing/signIn';
import { useCommunityList } from './useCommunityList';
import { useCommunityResource } from './useCommunityResource';

// The route always counts as focused here, so only the scene context decides whether the screen is
// in front.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

/**
 * These three differ in their status alone, so differing outcomes below come from that.
 */
const refusal = new HttpStatusError(404, { requestName: '', method: '', url: '' });
const conflict = new HttpStatusError(409, { requestName: '', method: '', url: '' });
const loginOver = new HttpStatusError(401, { requestName: '', method: '', url: '' });

/** A call of the service that is answered when the test says so. */
function service<T>() {
  const calls: { signal: AbortSignal; answer: (value: T) => void; fail: (error: Error) => void }[] =
    [];
  // The promise's own resolve and reject are put on the list, in the order of the calls: calls[0]
  // is the first read, last() the newest.
  const load = jest.fn(
    (signal: AbortSignal, _cursor?: string) =>
      new Promise<T>((answer, fail) => calls.push({ signal, answer, fail })),
  );
  return { load, last: () => calls.at(-1), calls };
}

function open<T>(useHolder: (target: string) => T) {
  // The wrapper reads this variable at each render, so a new value shows only after the rerender
  // in setSelected().
  let selected = true;
  const store = createNativeImStore(firstNativeImState());
  const writer = createNativeImWriter(store);
  writer.write({ payload: messagingPayload('me') });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={store}>
      <NativeImSceneActivityContext value={{ selected, visible: selected }}>
        {children}
      </NativeImSceneActivityContext>
    </NativeImContext>
  );
  const hook = renderHook(useHolder, { initialProps: 'a', wrapper });
  const setSelected = (next: boolean) => {
    selected = next;
    // Goes back to target 'a', whichever target was shown before.
    hook.rerender('a');
  };
  return { ...hook, setSelected, writer };
}

test('a covered screen ends its read without a trace, and reads anew when it is back', async () => {
  const { load, calls } = service<string>();
  const { result, setSelected } = open((target) => useCommunityResource(target, load));
  expect(result.current.busy).toBe(true);
  setSelected(false);
  expect(calls[0]?.signal.aborted).toBe(true);
  // The aborted read fails as a real one would, and this must not surface as an error.
  await act(async () => calls[0]?.fail(new Error('aborted')));
  expect(result.current).toMatchObject({ busy: false, error: null, value: null });
  setSelected(true);
  // calls[1] exists only if coming back has started a second read.
  await act(async () => calls[1]?.answer('topic'));
  expect(result.current).toMatchObject({ busy: false, value: 'topic' });
  setSelected(false);
  act(() => result.current.setValue('changed'));
  // A value set while the screen is covered isn't shown either.
  expect(result.current.value).toBeNull();
});

test('another user or target never sees what was read before', async () => {
  const { load, last } = service<string>();
  const { result, rerender, writer } = open((target) => useCommunityResource(target, load));
  await act(async () => last()?.answer('mine'));
  act(() => writer.write({ payload: messagingPayload('you') }));
  // Checked before the new user's read is answered: the old value has to be gone at once, not when
  // it is replaced.
  expect(result.current.value).toBeNull();
  await act(async () => last()?.answer('yours'));
  rerender('b');
  expect(result.current.value).toBeNull();
  // One read each for 'a' as the first user, 'a' as the second, and 'b'.
  expect(load).toHaveBeenCalledTimes(3);
});

test('one operation runs at a time; a conflict or a lapsed login keeps what is shown, a refusal hides it', async () => {
  const { load, last } = service<string>();
  const { result } = open((target) => useCommunityResource(target, load));
  // The refresh isn't awaited, as it may not end before the test answers. The first read is still
  // open, so no second call is made.
  await act(async () => void result.current.refresh());
  expect(load).toHaveBeenCalledTimes(1);
  await act(async () => last()?.answer('topic'));
  const refresh = async (error: Error) => {
    await act(async () => void result.current.refresh());
    // By now last() is the refresh's own call, not the one answered earlier.
    await act(async () => last()?.fail(error));
  };
  await refresh(conflict);
  expect(result.current).toMatchObject({ value: 'topic', error: 'community.conflict' });
  await refresh(loginOver);
  expect(result.current).toMatchObject({ value: 'topic', error: 'community.requestFailed' });
  await refresh(refusal);
  expect(result.current).toMatchObject({ value: null, error: 'community.unavailable' });
  await act(async () => void result.current.refresh());
  // A new try clears the error at once, but the hidden value stays away until an answer brings
  // one.
  expect(result.current).toMatchObject({ value: null, error: null, busy: true });
});

test('a list grows page by page up to its limit, each entry once', async () => {
  const { load, last } = service<{ items: readonly string[]; nextCursor?: string }>();
  const { result } = open((target) =>
    useCommunityList(target, load, (entry) => entry.slice(0, 1), 3),
  );
  // The key is the first letter and the limit is 3: two entries fit, and the cursor promises more.
  await act(async () => last()?.answer({ items: ['a1', 'b1'], nextCursor: 'x' }));
  expect(result.current).toMatchObject({ hasMore: true, capped: false, loaded: true });
  await act(async () => void result.current.more());
  expect(load).toHaveBeenLastCalledWith(expect.anything(), 'x');
  await act(async () => last()?.answer({ items: ['b2', 'c1', 'd1'], nextCursor: 'y' }));
  // b2 takes the place of b1, which makes four keys: a, b, c and d. That is one above the limit,
  // and a1 is the one that goes.
  expect(result.current).toMatchObject({ items: ['b2', 'c1', 'd1'], capped: true });
  await act(async () => void result.current.more());
  // This shows that a capped list still asks for more: without a new call, last() would be the
  // answered one, whose promise can't fail any more, and the list would stay.
  await act(async () => last()?.fail(refusal));
  expect(result.current).toMatchObject({ items: [], loaded: false, hasMore: false });
});
