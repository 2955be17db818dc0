import type { NativeImMessage } from './nativeImMessage';
import { isNativeImPendingMessage } from './pendingMessages';

/** The most settled messages kept of one conversation. */
export const NATIVE_IM_CONVERSATION_WINDOW = 1500;

/** Which end of a conversation is kept: the oldest messages while the user pages back. */
export type NativeImWindowDirection = 'latest' | 'earlier';

const directions = new WeakMap<readonly NativeImMessage[], NativeImWindowDirection>();

export function windowDirection(messages: readonly NativeImMessage[]): NativeImWindowDirection {
  return directions.get(messages) ?? 'latest';
}

export function setWindowDirection(
  messages: readonly NativeImMessage[],
  direction: NativeImWindowDirection,
): void {
  directions.set(messages, direction);
}

/** Keeps one end of a list that is in order of time, and whatever has yet to be sent. */
export function retainNativeImMessageWindow(
  messages: readonly NativeImMessage[],
  direction: NativeImWindowDirection = 'latest',
  limit = NATIVE_IM_CONVERSATION_WINDOW,
): readonly NativeImMessage[] {
  const window = messages.length <= limit ? messages : cut(messages, direction, limit);
  setWindowDirection(window, direction);
  return window;
}

function cut(
  messages: readonly NativeImMessage[],
  direction: NativeImWindowDirection,
  limit: number,
): readonly NativeImMessage[] {
  const settled = messages.filter((message) => !isNativeImPendingMessage(message));
  if (settled.length <= limit) return messages;
  const kept =
    direction === 'earlier' ? settled.slice(0, limit) : settled.slice(settled.length - limit);
  return inOrderOfTime([...kept, ...messages.filter(isNativeImPendingMessage)]);
}

/** Most lists are in order already, and come back as they are. */
export function inOrderOfTime(messages: readonly NativeImMessage[]): readonly NativeImMessage[] {
  const isInOrder = messages.every((message, index) => {
    const previous = messages[index - 1];
    return !previous || comparePlaces(previous, message) <= 0;
  });
  return isInOrder ? messages : [...messages].sort(comparePlaces);
}

/** Of one time the service's numbers decide, whichever page came first; what has none yet comes last. */
function comparePlaces(one: NativeImMessage, other: NativeImMessage): number {
  return one.sentTime - other.sentTime || numberOf(one) - numberOf(other);
}

function numberOf({ raw }: NativeImMessage): number {
  return raw.messageSeq || Number.MAX_SAFE_INTEGER;
}
