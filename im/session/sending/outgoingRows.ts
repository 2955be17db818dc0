import { conversationKey } from '@/im/model/conversationKey';
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { changeNativeImMessages } from '../conversationMessages';
import { changeNativeImConversation, rebuildNativeImConversation } from '../conversationRecord';
import { nativeImMessageNow } from '../messageClock';
import type { NativeImWriter } from '../nativeImWriter';
import { removeMessage } from './removeMessage';

/** The rows of messages that are on their way. */
export interface OutgoingRows {
  /** Shows the message as being sent. Throws, and shows nothing, when too much has yet to be sent. */
  readonly add: (row: NativeImMessage) => NativeImMessage;
  readonly update: (row: NativeImMessage, patch: Partial<NativeImMessage>) => void;
  /** The sent message takes the place of its row. */
  readonly commit: (sent: NativeImMessage, row: NativeImMessage) => void;
  /** As if it had never been written. */
  readonly takeBack: (row: NativeImMessage) => void;
}

export function createOutgoingRows(writer: NativeImWriter): OutgoingRows {
  return {
    add: (draft) => {
      const key = keyOf(draft);
      const messages = writer.getState().messages.get(key);
      const record = writer.getSdkConversations().find((one) => one.key === key);
      // Below all that is there, though the service's clock may be ahead.
      const row = { ...draft, sentTime: nativeImMessageNow(messages, record) };
      writer.batch(() => {
        writer.setMessages((held) =>
          changeNativeImMessages(held, key, (list) => mergeNativeImMessages(list, [row])),
        );
        showLatest(writer, row);
      });
      return row;
    },

    update: (row, patch) => {
      const key = keyOf(row);
      const change = (message: NativeImMessage) =>
        message.id === row.id ? { ...message, ...patch } : message;
      writer.batch(() => {
        writer.setMessages((held) =>
          changeNativeImMessages(held, key, (list) =>
            list.some(({ id }) => id === row.id) ? list.map(change) : list,
          ),
        );
        writer.setSdkConversations((held) =>
          changeNativeImConversation(held, key, (record) =>
            record?.latest?.id === row.id ? { ...record, latest: change(record.latest) } : record,
          ),
        );
      });
    },

    commit: (sent, row) => {
      const key = keyOf(sent);
      writer.batch(() => {
        writer.setMessages((held) =>
          changeNativeImMessages(held, key, (list) =>
            mergeNativeImMessages(
              list.filter(({ id }) => id !== row.id),
              [sent],
            ),
          ),
        );
        showLatest(writer, sent, row.id);
      });
    },

    takeBack: (row) =>
      writer.batch(() => {
        removeMessage(writer, row);
        writer.setSdkConversations((held) =>
          changeNativeImConversation(held, keyOf(row), (record) =>
            record?.kind === 'private' && !record.latest && !record.raw ? undefined : record,
          ),
        );
      }),
  };
}

/** Unless somebody has written since. */
function showLatest(writer: NativeImWriter, message: NativeImMessage, replacedId?: string): void {
  writer.setSdkConversations((held) =>
    changeNativeImConversation(held, keyOf(message), (record) => {
      const { latest } = record ?? {};
      const isLater = latest && latest.id !== replacedId && latest.sentTime > message.sentTime;
      return rebuildNativeImConversation(record, isLater ? latest : message);
    }),
  );
}

/** What the row learns while the transport works on its message; a new try needs it. */
export function transportPatch(message: ImTransportMessage): Partial<NativeImMessage> {
  const { pendingTransport, clientMessageId, messageId } = message;
  return {
    raw: message,
    pendingTransport,
    clientMessageId,
    rawSource: 'sdk',
    sdkMessageId: messageId || undefined,
  };
}

function keyOf({ conversationKind, targetId }: NativeImMessage): string {
  return conversationKey(conversationKind, targetId);
}
