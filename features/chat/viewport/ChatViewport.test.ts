import { waitFor } from '@testing-library/react-native';
import type { NativeImTimelineItem } from '@/im/model/timeline';
import { ChatViewport } from './ChatViewport';
import type { ChatList } from './chatList';

test('a chat that needn’t scroll shows as soon as its rows are measured', async () => {
  const rows = [{ message: { id: 'first' } }, { message: { id: 'last' } }];
  const list: Partial<ChatList> = {
    props: { data: rows as NativeImTimelineItem[], renderItem: null },
    getFirstItemOffset: () => 12,
    getLayout: (index) => ({ x: 0, y: index * 50, width: 400, height: 50, isHeightMeasured: true }),
    getWindowSize: () => ({ width: 400, height: 700 }),
    getChildContainerDimensions: () => ({ width: 400, height: 100 }),
    // Rendered from its last row on, the list takes itself to stand there.
    getAbsoluteLastScrollOffset: () => 62,
    scrollToOffset: () => {},
    recomputeViewableItems: () => {},
  };
  const viewport = new ChatViewport(async () => {});
  viewport.attach(list as ChatList);
  viewport.enter({ kind: 'group', targetId: 'g', memoryKey: 'me:g', searchedId: undefined });
  await waitFor(() => expect(viewport.getState().awaitingMemory).toBe(false));
  expect(viewport.getState()).toMatchObject({ positioning: false, atBottom: true });
});
