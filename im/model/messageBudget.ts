import { partitionMessages } from './messagePartition';
import { MAX_MESSAGE_BYTES, nativeImMessageBytes } from './messageSize';
import {
  inOrderOfTime,
  NATIVE_IM_CONVERSATION_WINDOW,
  setWindowDirection,
  windowDirection,
} from './messageWindow';
import type { NativeImMessage } from './nativeImMessage';

export { nativeImMessageBytes } from './messageSize';
export {
  NATIVE_IM_CONVERSATION_WINDOW,
  type NativeImWindowDirection,
  retainNativeImMessageWindow,
} from './messageWindow';
export { isNativeImPendingMessage } from './pendingMessages';

/** What is kept of all conversations together. Messages that have yet to be sent count apart. */
export const NATIVE_IM_MESSAGE_BUDGET = {
  conversations: 64,
  messages: 3000,
  bytes: 8_388_608,
  pendingMessages: 64,
  messageBytes: MAX_MESSAGE_BYTES,
} as const;
export const NATIVE_IM_HISTORY_PAGE_SIZE = 20;
/** What a conversation begins with. */
export const NATIVE_IM_INITIAL_HISTORY_LIMIT = 40;

/** The messages of each conversation in order of time; the most recently active conversation is last. */
export type NativeImMessageMap = ReadonlyMap<string, readonly NativeImMessage[]>;

const NOTHING: NativeImMessageMap = new Map();

/** Too much that has yet to be sent. */
export class NativeImMessageCapacityError extends Error {
  override readonly name = 'NativeImMessageCapacityError';

  constructor(
    readonly reason: 'pending' | 'size',
    message = reason === 'pending' ? 'IM_UI_PENDING_MESSAGE_LIMIT' : 'IM_UI_MESSAGE_TOO_LARGE',
  ) {
    super(message);
  }
}

/** Lists that this module has put in order, though some of their messages share a time. */
const boundedLists = new WeakSet<readonly NativeImMessage[]>();

/**
 * Cuts all conversations down to the budget. The active one is served first, then those that changed,
 * then the rest from the most recently active on. Throws when too much has yet to be sent.
 */
export function boundNativeImMessages(
  next: NativeImMessageMap,
  previous: NativeImMessageMap = NOTHING,
  activeKey?: string,
): NativeImMessageMap {
  requirePendingCapacity(next);
  const settled: [string, readonly NativeImMessage[]][] = [];
  const pendingOnly = new Map<string, readonly NativeImMessage[]>();
  let messagesLeft: number = NATIVE_IM_MESSAGE_BUDGET.messages;
  let bytesLeft: number = NATIVE_IM_MESSAGE_BUDGET.bytes;
  for (const key of byPriority(next, previous, activeKey)) {
    const messages = next.get(key);
    if (!key || !messages?.length) continue;
    const isFull = settled.length === NATIVE_IM_MESSAGE_BUDGET.conversations;
    const allowance = isFull ? 0 : Math.min(NATIVE_IM_CONVERSATION_WINDOW, messagesLeft);
    const taken = takeSettled(messages, allowance, bytesLeft);
    if (taken.messages.length > 0) {
      settled.push([key, boundedList(messages, taken.messages)]);
      messagesLeft -= taken.messages.length;
      bytesLeft -= taken.bytes;
    } else {
      const pending = pendingList(messages);
      if (pending.length > 0) pendingOnly.set(key, pending);
    }
  }
  const result = new Map<string, readonly NativeImMessage[]>();
  for (const key of [...next.keys()].reverse()) {
    const pending = pendingOnly.get(key);
    if (pending) result.set(key, pending);
  }
  for (const [key, messages] of settled.reverse()) result.set(key, messages);
  return result;
}

function requirePendingCapacity(conversations: NativeImMessageMap): void {
  let count = 0;
  for (const messages of conversations.values()) {
    const { pending } = partitionMessages(messages);
    count += pending.length;
    if (count > NATIVE_IM_MESSAGE_BUDGET.pendingMessages) {
      throw new NativeImMessageCapacityError('pending');
    }
    if (pending.some((message) => nativeImMessageBytes(message) > MAX_MESSAGE_BYTES)) {
      throw new NativeImMessageCapacityError('size');
    }
  }
}

function byPriority(
  next: NativeImMessageMap,
  previous: NativeImMessageMap,
  activeKey: string | undefined,
): ReadonlySet<string> {
  const latestFirst = [...next.keys()].reverse();
  const changed = latestFirst.filter((key) => next.get(key) !== previous.get(key));
  return new Set([...(activeKey ? [activeKey] : []), ...changed, ...latestFirst]);
}

interface Taken {
  readonly messages: readonly NativeImMessage[];
  readonly bytes: number;
}

/**
 * From the end that the window keeps, up to the first message that doesn't fit. One that is too large by
 * itself is left out: anybody could write it, and must not hide what lies behind it.
 */
function takeSettled(
  messages: readonly NativeImMessage[],
  allowance: number,
  bytesLeft: number,
): Taken {
  const { settled, settledBytes, largestSettledBytes } = partitionMessages(messages);
  const fits =
    settled.length <= allowance &&
    largestSettledBytes <= MAX_MESSAGE_BYTES &&
    settledBytes <= bytesLeft;
  if (fits) return { messages: settled, bytes: settledBytes };
  const isEarlier = windowDirection(messages) === 'earlier';
  const kept: NativeImMessage[] = [];
  let bytes = 0;
  for (const message of isEarlier ? settled : [...settled].reverse()) {
    const size = nativeImMessageBytes(message);
    if (size > MAX_MESSAGE_BYTES) continue;
    if (kept.length === allowance || bytes + size > bytesLeft) break;
    bytes += size;
    kept.push(message);
  }
  return { messages: isEarlier ? kept : kept.reverse(), bytes };
}

/** The very same list when it stays whole. */
function boundedList(
  messages: readonly NativeImMessage[],
  taken: readonly NativeImMessage[],
): readonly NativeImMessage[] {
  const { settled, pending, isCompacted, isInOrder } = partitionMessages(messages);
  const isWhole = taken.length === settled.length && !isCompacted;
  const isSame = isWhole && (isInOrder || boundedLists.has(messages));
  const list = isSame ? messages : inOrderOfTime([...taken, ...pending]);
  setWindowDirection(list, windowDirection(messages));
  boundedLists.add(list);
  return list;
}

function pendingList(messages: readonly NativeImMessage[]): readonly NativeImMessage[] {
  const { pending, isCompacted } = partitionMessages(messages);
  return pending.length === messages.length && !isCompacted ? messages : pending;
}
