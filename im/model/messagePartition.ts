import { nativeImMessageBytes } from './messageSize';
import type { NativeImMessage } from './nativeImMessage';
import { compactPendingMessage, isNativeImPendingMessage } from './pendingMessages';

/** A list of messages, told apart by whether they have yet to be sent, with what the budgets ask of it. */
export interface MessagePartition {
  /** The list itself when nothing in it has yet to be sent. */
  readonly settled: readonly NativeImMessage[];
  readonly settledBytes: number;
  readonly largestSettledBytes: number;
  /** In their compact form. */
  readonly pending: readonly NativeImMessage[];
  /** Whether that form differs from what the list holds. */
  readonly isCompacted: boolean;
  /** Whether each message is later than the one before it. */
  readonly isInOrder: boolean;
}

const partitions = new WeakMap<readonly NativeImMessage[], MessagePartition>();

export function partitionMessages(messages: readonly NativeImMessage[]): MessagePartition {
  const known = partitions.get(messages);
  if (known) return known;
  const partition = divide(messages);
  partitions.set(messages, partition);
  return partition;
}

function divide(messages: readonly NativeImMessage[]): MessagePartition {
  const settled: NativeImMessage[] = [];
  const pending: NativeImMessage[] = [];
  let settledBytes = 0;
  let largestSettledBytes = 0;
  let isCompacted = false;
  let isInOrder = true;
  let lastTime = Number.NEGATIVE_INFINITY;
  for (const message of messages) {
    if (!(message.sentTime > lastTime)) isInOrder = false;
    lastTime = message.sentTime;
    if (isNativeImPendingMessage(message)) {
      const compact = compactPendingMessage(message);
      if (compact !== message) isCompacted = true;
      pending.push(compact);
    } else {
      const bytes = nativeImMessageBytes(message);
      settledBytes += bytes;
      largestSettledBytes = Math.max(largestSettledBytes, bytes);
      settled.push(message);
    }
  }
  return {
    settled: pending.length === 0 ? messages : settled,
    settledBytes,
    largestSettledBytes,
    pending,
    isCompacted,
    isInOrder,
  };
}
