/*
 * Drives a ChatViewport with a made-up list whose offset and height are plain numbers, so a test
 * can scroll it, let a picture grow it, and read where it ends up. Each scroll goes to the
 * viewport at once, and the viewport's own scrolls come back the same way. Fake timers then carry
 * the chat past its settling time, before and after which the same scroll has different results.
 */
import { waitFor } from '@testing-library/react-native';
import type { NativeImTimelineItem } from '@/im/model/timeline';
import { readNativeImChatViewportMemory } from '@/im/storage/viewportMemory';
import { ChatViewport } from './ChatViewport';
import type { ChatList } from './chatList';

/** A list with rows of 50 dp, and a view of 100. */
function open(count: number, searchedId?: string) {
  const rows = Array.from({ length: count }, (_, id) => ({ message: { id: `m${id}` } }));
  const place = { offset: 0, height: count * 50 };
  const list: Partial<ChatList> = {
    props: { data: rows as NativeImTimelineItem[], renderItem: null },
    getFirstItemOffset: () => 0,
    getLayout: (index) => ({ x: 0, y: index * 50, width: 400, height: 50, isHeightMeasured: true }),
    getWindowSize: () => ({ width: 400, height: 100 }),
    getChildContainerDimensions: () => ({ width: 400, height: place.height }),
    getAbsoluteLastScrollOffset: () => place.offset,
    // However far the list scrolls, it names row 0 as its first visible one, so lower rows must be
    // found by halving.
    computeVisibleIndices: () => ({ startIndex: 0, endIndex: 1 }) as never,
    scrollToOffset: ({ offset }) => scroll(offset),
    recomputeViewableItems: () => {},
  };
  const viewport = new ChatViewport(async () => {});
  const scroll = (offset: number) => {
    if (offset === place.offset) return;
    place.offset = offset;
    viewport.onScroll(offset);
  };
  // Named after the running test: the position one case stores would otherwise decide where the
  // next one opens.
  const memoryKey = `me:${expect.getState().currentTestName}`;
  viewport.attach(list as ChatList);
  viewport.enter({ kind: 'group', targetId: 'g', memoryKey, searchedId });
  return { viewport, place, scroll, memoryKey };
}

test('a chat that needn’t scroll shows as soon as its rows are measured', async () => {
  const { viewport, place } = open(2);
  // Rendered from its last row on, the list takes itself to stand there.
  place.offset = 62;
  await waitFor(() => expect(viewport.getState().awaitingMemory).toBe(false));
  expect(viewport.getState()).toMatchObject({ positioning: false, atBottom: true });
});

test.each([
  ['a searched message', 'm10', 500],
  ['the end', undefined, 900],
])('a list that scrolls by itself while it settles comes back to %s', async (_n, searched, at) => {
  jest.useFakeTimers();
  const { viewport, place, scroll, memoryKey } = open(20, searched);
  await jest.advanceTimersByTimeAsync(0);
  // 20 rows make 1000 dp, less the view of 100: the end is at 900. Row m10 begins at 10 * 50 =
  // 500.
  expect(place.offset).toBe(at);
  scroll(at - 200);
  expect(place.offset).toBe(at);

  // A picture has come.
  await jest.advanceTimersByTimeAsync(5000);
  place.height += 100;
  viewport.onLayout();
  scroll(at - 200);
  // New height starts the settling again only for a chat at its end, now 1100 - 100 = 1000. The
  // searched one has no place to return to by then, so the scroll stands.
  expect(place.offset).toBe(searched ? at - 200 : at + 100);

  viewport.hand.move();
  scroll(210);
  await jest.advanceTimersByTimeAsync(200);
  // 210 lies in row m4, which spans 200 to 250, hence the anchor's 10 dp. The 200 ms outlast the
  // 150 after which a position is remembered.
  expect([place.offset, viewport.getState().atBottom]).toEqual([210, false]);
  const anchor = { anchorMessageId: 'm4', anchorOffset: 10 };
  if (!searched) expect(readNativeImChatViewportMemory(memoryKey)).toMatchObject(anchor);
  jest.useRealTimers();
});

test('a list that rests may be scrolled by anything, as a screen reader does', async () => {
  jest.useFakeTimers();
  const { viewport, place, scroll } = open(20);
  await jest.advanceTimersByTimeAsync(1500);
  scroll(300);
  expect([place.offset, viewport.getState().atBottom]).toEqual([300, false]);
  jest.useRealTimers();
});
