import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImConversationKind } from '@/im/model/conversationKey';
import {
  flushNativeImChatViewportMemory,
  hydrateNativeImChatViewportMemory,
  readNativeImChatViewportMemory,
  rememberNativeImChatViewportPosition,
} from '@/im/storage/viewportMemory';
import { type ChatList, measureList, readListOffset, rowsOf } from './chatList';
import { type ChatEntry, findEntryOffset } from './findEntryOffset';
import { RowHolder } from './RowHolder';
import { readVisibleMessage, type VisibleAnchor } from './readVisibleMessage';
import { ScrollHand } from './ScrollHand';

/** What a chat's list shows, as far as its position goes. */
export interface ChatPlace {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /** Under which its position is remembered. */
  readonly memoryKey: string;
  /** The message that was searched, while the chat is open at one. */
  readonly searchedId: string | undefined;
}

export interface ChatViewportState {
  readonly awaitingMemory: boolean;
  readonly positioning: boolean;
  readonly opensAtBottom: boolean;
  readonly atBottom: boolean;
  /** The latest message that the user has had before their eyes. */
  readonly lastSeenId: string | undefined;
}

/** How far from its end a list still counts as being there, in dp. */
export const CHAT_BOTTOM_TOLERANCE_DP = 4;

const ENTRY_TOLERANCE_DP = 1;
/** After this time without a scroll event, the list rests. */
const REST_MS = 150;
/** The list shows then, wherever it stands. */
const ENTRY_LIMIT_MS = 2000;
/** So long after the last change of its heights, the list may still scroll by itself. */
const SETTLE_MS = 1000;
const AT_BOTTOM: ChatEntry = { atBottom: true };

/**
 * Brings a chat's list to where the user left it, keeps it at its end while the user is there, and remembers
 * where they stop.
 */
export class ChatViewport extends StateHolder<ChatViewportState> {
  readonly hand = new ScrollHand();
  readonly #holder = new RowHolder();
  #list: ChatList | null = null;
  #place: ChatPlace | undefined;
  #entry: ChatEntry | undefined;
  /** Where the list belongs while it settles, unless the user's hand has moved it. */
  #asked: ChatEntry | undefined;
  #contentHeight = 0;
  #soughtId: string | undefined;
  #lastOffset = 0;
  #restTimer: ReturnType<typeof setTimeout> | undefined;
  #entryTimer: ReturnType<typeof setTimeout> | undefined;
  #settleTimer: ReturnType<typeof setTimeout> | undefined;

  /** `loadBackTo` has the chat load its messages back to one that its list hasn't got. */
  constructor(private readonly loadBackTo: (place: ChatPlace, messageId: string) => Promise<void>) {
    super({
      awaitingMemory: true,
      positioning: true,
      opensAtBottom: false,
      atBottom: true,
      lastSeenId: undefined,
    });
  }

  readonly attach = (list: ChatList | null): void => {
    this.#list = list;
  };

  enter(place: ChatPlace): void {
    const last = this.#place;
    if (last?.memoryKey === place.memoryKey && last.searchedId === place.searchedId) return;
    this.rest();
    this.#place = place;
    this.#entry = undefined;
    this.#asked = undefined;
    this.#soughtId = undefined;
    const { memoryKey, searchedId } = place;
    if (searchedId) {
      this.#begin({ atBottom: false, messageId: searchedId, offset: 0 });
    } else if (last?.searchedId && last.memoryKey === memoryKey) {
      this.#begin(AT_BOTTOM);
    } else if (readNativeImChatViewportMemory(memoryKey)) {
      this.#beginAtMemory(place);
    } else {
      this.change({ awaitingMemory: true, positioning: true });
      void hydrateNativeImChatViewportMemory(memoryKey).then(() => {
        if (this.#place === place) this.#beginAtMemory(place);
      });
    }
  }

  /** Scrolls to where the chat opens, or stays at the end; to be called whenever the list has laid out. */
  readonly onLayout = (): void => {
    if (this.getState().positioning) {
      this.#positionEntry();
      return;
    }
    const height = this.#list?.getChildContainerDimensions().height ?? 0;
    if (height !== this.#contentHeight) this.#settle(this.#asked ?? this.#restingPlace());
    this.#contentHeight = height;
    if (this.getState().atBottom) this.#scrollToEnd();
    else if (this.#asked) this.#returnTo(this.#asked);
    else this.#holdRow();
  };

  /** The list's own offset may be a step behind the event's. */
  readonly onScroll = (offset: number): void => {
    const list = this.#list;
    const size = list && measureList(list);
    if (!size) return;
    const isMoved = Math.abs(offset - this.#lastOffset) > ENTRY_TOLERANCE_DP;
    if (this.#holder.isSettling && !isMoved) return;
    this.#holder.endSettling();
    const isUpward = offset < this.#lastOffset;
    this.#lastOffset = offset;
    if (this.getState().positioning) {
      this.#positionEntry();
      return;
    }
    if (this.#asked && !this.hand.isActive) {
      const asked = findEntryOffset(list, this.#asked);
      if (asked && Math.abs(offset - asked.offset) > ENTRY_TOLERANCE_DP) {
        this.#scrollTo(asked.offset);
      }
      return;
    }
    if (this.hand.isActive) this.hand.move();
    this.#asked = undefined;
    const isAtEnd = offset >= size.maxOffset - CHAT_BOTTOM_TOLERANCE_DP;
    // What grows below the user's eyes isn't a scroll of theirs.
    if (isAtEnd || isUpward) this.change({ atBottom: isAtEnd });
    this.#holder.take(list, offset);
    clearTimeout(this.#restTimer);
    this.#restTimer = setTimeout(() => this.#remember(), REST_MS);
  };

  /** A browser's list that was covered stands at its start again, and no scroll tells it. */
  uncover(): void {
    const list = this.#list;
    if (!list || this.getState().positioning) return;
    list.scrollToOffset({ offset: list.getAbsoluteLastScrollOffset(), animated: false });
  }

  scrollToLatest(): void {
    this.#settle(AT_BOTTOM);
    this.change({ atBottom: true });
    this.#scrollToEnd();
  }

  /** The list is emptied: what comes into it next begins where the user was. */
  leave(): void {
    this.rest();
    this.#place = undefined;
  }

  /** Stores the position at once, as the user leaves. */
  rest(): void {
    clearTimeout(this.#restTimer);
    if (!this.#place) return;
    this.#remember();
    flushNativeImChatViewportMemory(this.#place.memoryKey);
  }

  #beginAtMemory({ memoryKey }: ChatPlace): void {
    const memory = readNativeImChatViewportMemory(memoryKey);
    const { anchorMessageId: messageId, anchorOffset = 0, lastSeenMessageId } = memory ?? {};
    this.change({ lastSeenId: lastSeenMessageId });
    this.#begin(messageId ? { atBottom: false, messageId, offset: anchorOffset } : AT_BOTTOM);
  }

  #begin(entry: ChatEntry): void {
    this.#entry = entry;
    clearTimeout(this.#entryTimer);
    this.#entryTimer = undefined;
    const { atBottom } = entry;
    this.change({ awaitingMemory: false, positioning: true, opensAtBottom: atBottom, atBottom });
    this.#positionEntry();
  }

  #positionEntry(): void {
    const list = this.#list;
    const entry = this.#entry;
    if (!list || !entry) return;
    const target = findEntryOffset(list, entry);
    if (target === undefined) return;
    this.#entryTimer ??= setTimeout(() => this.#finishEntry(), ENTRY_LIMIT_MS);
    if (target === null) {
      void this.#findEntry(entry);
      return;
    }
    const distance = Math.abs(readListOffset(list) - target.offset);
    if (distance > ENTRY_TOLERANCE_DP) {
      list.scrollToOffset({ offset: target.offset, animated: false });
    } else if (target.isCertain) {
      this.#lastOffset = target.offset;
      this.#finishEntry();
    }
  }

  /** The chat's list hasn't got the message: looks once whether it can have it. */
  async #findEntry(entry: ChatEntry): Promise<void> {
    const place = this.#place;
    if (entry.atBottom || !place) return;
    this.#entry = undefined;
    clearTimeout(this.#entryTimer);
    const { messageId } = entry;
    const isSought = this.#soughtId === messageId;
    this.#soughtId = messageId;
    try {
      if (!isSought) await this.loadBackTo(place, messageId);
    } catch (error) {
      captureError(error, { operation: 'native_im_initial_chat_position' });
    }
    // What was loaded is in the list by the next task.
    setTimeout(() => {
      if (this.#place === place && this.getState().positioning) {
        this.#begin(isSought ? AT_BOTTOM : entry);
      }
    });
  }

  #finishEntry(): void {
    clearTimeout(this.#entryTimer);
    this.#settle(this.#entry);
    this.#entry = undefined;
    this.change({ positioning: false });
    this.#remember();
    // Nobody has seen what stood there while the list was on its way.
    this.#list?.recomputeViewableItems();
  }

  /** The end, where the user is there; further up, the rows themselves are held. */
  #restingPlace(): ChatEntry | undefined {
    return this.getState().atBottom && !this.hand.isActive ? AT_BOTTOM : undefined;
  }

  #settle(asked: ChatEntry | undefined): void {
    this.#asked = asked;
    clearTimeout(this.#settleTimer);
    this.#settleTimer = setTimeout(() => this.#finishSettling(), SETTLE_MS);
  }

  #finishSettling(): void {
    const list = this.#list;
    if (!this.#asked || !list || !measureList(list)) return;
    this.#asked = undefined;
    this.#holder.take(list, this.#lastOffset);
  }

  #returnTo(entry: ChatEntry): void {
    const place = this.#list && findEntryOffset(this.#list, entry);
    if (place) this.#scrollTo(place.offset);
  }

  #holdRow(): void {
    const offset = this.#list && this.#holder.findOffset(this.#list);
    if (typeof offset === 'number') this.#scrollTo(offset);
  }

  #scrollTo(offset: number): void {
    this.#lastOffset = offset;
    this.#list?.scrollToOffset({ offset, animated: false });
  }

  #scrollToEnd(): void {
    const list = this.#list;
    const size = list && measureList(list);
    if (!size) return;
    const distance = Math.abs(list.getAbsoluteLastScrollOffset() - size.maxOffset);
    if (distance > 0) list.scrollToOffset({ offset: size.maxOffset, animated: false });
  }

  /** At the end there is nothing to come back to: the chat opens at its latest messages. */
  #remember(): void {
    const { positioning, atBottom } = this.getState();
    const list = this.#list;
    if (!list || !this.#place || positioning || !measureList(list)) return;
    const rows = rowsOf(list);
    const lastVisible = atBottom ? rows.length - 1 : list.computeVisibleIndices().endIndex;
    const lastSeen = rows.findIndex(({ message }) => message.id === this.getState().lastSeenId);
    const lastSeenId = rows[Math.max(lastSeen, lastVisible)]?.message.id;
    this.change({ lastSeenId });
    const { memoryKey, searchedId } = this.#place;
    if (searchedId) return;
    const anchor = atBottom ? undefined : this.#readAnchor(list);
    rememberNativeImChatViewportPosition(memoryKey, anchor?.id, anchor?.offset, lastSeenId);
  }

  #readAnchor(list: ChatList): VisibleAnchor | undefined {
    const asked = this.#asked;
    return asked && !asked.atBottom
      ? { id: asked.messageId, offset: asked.offset }
      : readVisibleMessage(list, this.#lastOffset);
  }
}
