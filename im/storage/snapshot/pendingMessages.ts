import { isRecord } from '@/api/isRecord';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { isNativeImPendingMessage } from '@/im/model/pendingMessages';

const NONE: readonly NativeImMessage[] = [];
const known = new WeakMap<readonly NativeImMessage[], readonly NativeImMessage[]>();

/** The messages of a list that have yet to be sent. */
export function pendingMessagesInNativeImWindow(
  messages: readonly NativeImMessage[] | undefined,
): readonly NativeImMessage[] {
  if (!messages) return NONE;
  const pending = known.get(messages) ?? messages.filter(isNativeImPendingMessage);
  known.set(messages, pending);
  return pending;
}

/** The same for a message as it was stored. */
export function isStoredPendingMessage(message: unknown): boolean {
  return isRecord(message) && isNativeImPendingMessage(message as unknown as NativeImMessage);
}
