import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { visibleRetiredImMessage } from '@/im/model/retiredUsers';
import { toNativeImMessage } from '@/im/model/toNativeImMessage';
import type { ImTransportMessage } from '@/im/model/transportMessage';

/** What people see of a page of the history, in the order in which it was written. */
export function toHistoryMessages(
  page: readonly ImTransportMessage[],
  userId: string,
  retiredUserIds: ReadonlySet<string>,
): readonly NativeImMessage[] {
  const messages = page.flatMap((row) => {
    const message = toNativeImMessage(row, userId);
    return (message && visibleRetiredImMessage(message, retiredUserIds)) ?? [];
  });
  // Many messages may share a time.
  return messages.sort(
    (one, other) =>
      one.sentTime - other.sentTime || (one.raw.messageSeq ?? 0) - (other.raw.messageSeq ?? 0),
  );
}
