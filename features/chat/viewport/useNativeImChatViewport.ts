/*
 * Joins one long-lived `ChatViewport` to the React tree. The conversation, the user and the
 * searched message go in through a layout effect; scroll offsets, drags, scroll input and scene
 * focus go in as events. What the viewport makes of them comes back through `useSyncExternalStore`
 * and is mixed with the current rows into the props and flags that the screen uses. The viewport
 * holds the position itself, so its order of calls matters: `enter` for each chat, `leave` without
 * a user, `rest` at the end.
 */
import type { FlashListProps } from '@shopify/flash-list';
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImTimelineItem } from '@/im/model/timeline';
import { chatViewportKey } from '@/im/session/chatViewportKey';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { subscribeScrollInput } from '@/platform/scroll-input/subscribeScrollInput';
import type { NativeImSearchContextView } from '../search/useNativeImSearchContext';
import { ChatViewport } from './ChatViewport';
import type { ChatList } from './chatList';
import { loadBackTo } from './loadBackTo';

export interface ChatViewportOptions {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly userId: string | undefined;
  /** What the list draws. */
  readonly rows: readonly NativeImTimelineItem[];
  readonly search: Pick<NativeImSearchContextView, 'active' | 'messages' | 'initialIndex'>;
}

/** Where a chat's list stands. All but the four states and `scrollToLatest` goes to the list itself. */
export interface NativeImChatViewport {
  readonly listRef: (list: ChatList | null) => void;
  readonly maintainVisibleContentPosition: NonNullable<
    FlashListProps<NativeImTimelineItem>['maintainVisibleContentPosition']
  >;
  readonly onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  readonly onScrollBeginDrag: () => void;
  readonly onScrollEndDrag: () => void;
  /** The list's `onCommitLayoutEffect`. */
  readonly onPositionLayout: () => void;
  /** Where the user left the chat isn't known yet. */
  readonly awaitingMemory: boolean;
  /** The list is on its way there: it stays unseen. */
  readonly positioning: boolean;
  readonly atBottom: boolean;
  readonly newBelowCount: number;
  readonly scrollToLatest: () => void;
}

/** A short chat stands at the bottom. What else keeps the list in place hangs on where it opens. */
const FROM_BOTTOM = { startRenderingFromBottom: true };
/**
 * Both objects stand outside the hook so that a render hands the list the same reference as
 * before, and only a change of `opensAtBottom` gives it another one.
 */
const FROM_TOP = {};

/** Where the list of an open chat stands, and what keeps it there. */
export function useNativeImChatViewport(options: ChatViewportOptions): NativeImChatViewport {
  const { kind, targetId, userId, rows, search } = options;
  const readState = useNativeImStateReader();
  // The lazy initializer keeps one viewport for as long as the component is mounted. One built
  // anew in a render would lose its position and its subscribers.
  const [viewport] = useState(
    () => new ChatViewport((place, messageId) => loadBackTo(place, messageId, readState)),
  );
  const state = useSyncExternalStore(viewport.subscribe, viewport.getState);
  const searchedId = search.active ? search.messages[search.initialIndex]?.id : undefined;
  // A layout effect runs before the screen is painted, so the viewport has its chat before the
  // user sees a frame of it. There is no cleanup here: a switch from one chat to the next goes
  // straight to another `enter`.
  useLayoutEffect(() => {
    if (!userId) {
      viewport.leave();
      return;
    }
    const memoryKey = chatViewportKey({ kind, targetId }, userId);
    viewport.enter({ kind, targetId, memoryKey, searchedId });
  }, [viewport, kind, targetId, userId, searchedId]);
  // `viewport` keeps its identity, so this cleanup runs at unmount and not when the chat changes.
  useLayoutEffect(() => () => viewport.rest(), [viewport]);
  useEffect(() => subscribeScrollInput(viewport.hand.move), [viewport]);
  const isFocused = useNativeImSceneFocus();
  useEffect(() => {
    if (isFocused) viewport.uncover();
  }, [viewport, isFocused]);

  const last = rows.at(-1)?.message;
  // Only the newest row is looked at. A last message `m7` in delivery `sending` scrolls the list
  // down once; when its delivery moves on, the value turns undefined and the effect does nothing.
  const sendingId = last?.delivery === 'sending' ? last.id : undefined;
  useEffect(() => {
    if (sendingId) viewport.scrollToLatest();
  }, [viewport, sendingId]);

  // Without rows there is nothing to position or to scroll, so an empty chat counts as being at
  // the bottom whatever the viewport's state says.
  const hasRows = rows.length > 0;
  return {
    listRef: viewport.attach,
    maintainVisibleContentPosition: state.opensAtBottom ? FROM_BOTTOM : FROM_TOP,
    onScroll: ({ nativeEvent }) => viewport.onScroll(nativeEvent.contentOffset.y),
    onScrollBeginDrag: () => viewport.hand.drag(true),
    onScrollEndDrag: () => viewport.hand.drag(false),
    onPositionLayout: viewport.onLayout,
    awaitingMemory: state.awaitingMemory,
    positioning: hasRows && state.positioning,
    atBottom: !hasRows || state.atBottom,
    newBelowCount: countNewBelow(rows, state.lastSeenId),
    scrollToLatest: () => viewport.scrollToLatest(),
  };
}

/**
 * Counts incoming messages after the last seen one. With rows a, b, c, d, where a was seen last
 * and b is the user's own, the result is 2.
 */
function countNewBelow(
  rows: readonly NativeImTimelineItem[],
  lastSeenId: string | undefined,
): number {
  const lastSeen = rows.findIndex(({ message }) => message.id === lastSeenId);
  // An unknown or missing id gives 0. Without this check -1 would become `slice(0)` and every
  // incoming row would count as new.
  if (lastSeen === -1) return 0;
  return rows.slice(lastSeen + 1).filter(({ message }) => !message.outgoing).length;
}
