/*
 * Deletes one message from the store's list and repairs the chat's preview in the same batch.
 */
import { conversationKey } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { changeNativeImMessages } from '../conversationMessages';
import { changeNativeImConversation } from '../conversationRecord';
import type { NativeImWriter } from '../nativeImWriter';

/** Takes a message out of its chat, which shows in the list what was written before. */
export function removeMessage(
  writer: NativeImWriter,
  { id, conversationKind, targetId }: NativeImMessage,
): void {
  const key = conversationKey(conversationKind, targetId);
  writer.batch(() => {
    writer.setMessages((held) =>
      changeNativeImMessages(held, key, (list) => list.filter((message) => message.id !== id)),
    );
    // Read after the filter above, so it is the last message left: of a and b, with b removed, it
    // is a. An emptied chat gets undefined.
    const latest = writer.getState().messages.get(key)?.at(-1);
    writer.setSdkConversations((held) =>
      changeNativeImConversation(held, key, (record) =>
        record?.latest?.id === id ? { ...record, latest } : record,
      ),
    );
  });
}
