import type { FlashListRef } from '@shopify/flash-list';
import type { NativeImTimelineItem } from '@/im/model/timeline';

/** What the position of a chat needs of its list. */
export type ChatList = Pick<
  FlashListRef<NativeImTimelineItem>,
  | 'props'
  | 'getFirstItemOffset'
  | 'computeVisibleIndices'
  | 'getLayout'
  | 'getWindowSize'
  | 'getChildContainerDimensions'
  | 'getAbsoluteLastScrollOffset'
  | 'scrollToOffset'
  | 'recomputeViewableItems'
>;

interface ListSize {
  readonly viewport: number;
  /** As far down as the list scrolls. */
  readonly maxOffset: number;
}

export function rowsOf(list: ChatList): readonly NativeImTimelineItem[] {
  return list.props.data ?? [];
}

/** Null until the list is laid out, and while another page covers it. */
export function measureList(list: ChatList): ListSize | null {
  if (rowsOf(list).length === 0 || !list.getLayout(0)) return null;
  const viewport = list.getWindowSize().height;
  const content = list.getChildContainerDimensions().height + list.getFirstItemOffset();
  if (viewport <= 0 || content <= 0) return null;
  return { viewport, maxOffset: Math.max(0, content - viewport) };
}

/** A list whose rows all have room stands at its start. It may take itself to be lower, and no scroll ever tells it. */
export function readListOffset(list: ChatList): number {
  return measureList(list)?.maxOffset === 0 ? 0 : list.getAbsoluteLastScrollOffset();
}
