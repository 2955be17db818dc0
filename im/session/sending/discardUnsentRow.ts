import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { getImSessionUserId } from '@/im/transport/engine';
import { discardUnsentImMessage } from '@/im/transport/sending';

/** Else the message would go on taking a place among those that wait. An engine at rest keeps none. */
export function discardUnsentRow({ raw, clientMessageId }: NativeImMessage, userId: string): void {
  if (getImSessionUserId() === userId) discardUnsentImMessage({ ...raw, clientMessageId }, userId);
}
