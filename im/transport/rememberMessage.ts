import { captureError } from '@/api/log/captureError';
import {
  conversationKind,
  conversationType,
  type ImConversationKind,
} from '@/im/model/conversationKey';
import { ImSentStatus } from '@/im/model/imEnums';
import type { ImTransportEnvelope } from '@/im/model/transportEnvelope';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { mapTransportMessage } from '@/im/model/wireMapping';
import { type ImHistoryScope, imHistoryArchive } from '@/im/storage/historyArchive';
import { currentImOwner, type ImEngineOwner } from './engineOwner';
import { ImMessageIndex } from './messageIndex';

/** All that the current owner has seen. */
export const messageIndex = new ImMessageIndex();

export function historyScope(
  { historyOwner }: ImEngineOwner,
  kind: ImConversationKind,
  target: string,
): ImHistoryScope {
  return { owner: historyOwner, type: conversationType(kind), target };
}

export function indexedMessages(kind: ImConversationKind, targetId: string): ImTransportMessage[] {
  const type = conversationType(kind);
  const messages = messageIndex.values();
  return messages.filter(
    (message) => message.conversationType === type && message.targetId === targetId,
  );
}

/** Gives the copy that counts from now on, and archives it. Throws on a message that can't be held. */
export function rememberMessage(message: ImTransportMessage): ImTransportMessage {
  const kept = messageIndex.remember(message);
  const { messageUId, targetId, sentStatus } = kept;
  const kind = conversationKind(kept.conversationType);
  const isUnsent = sentStatus === ImSentStatus.SENDING || sentStatus === ImSentStatus.FAILED;
  const owner = currentImOwner();
  if (owner && messageUId && targetId && kind && !isUnsent) {
    owner.messageRevision += 1;
    imHistoryArchive.remember(historyScope(owner, kind, targetId), [kept]).catch((error) => {
      captureError(error, { operation: 'im_history_persist' });
    });
  }
  return kept;
}

/** The same for messages that the archive has, or gets by the page. */
export function indexArchived(
  owner: ImEngineOwner,
  messages: readonly ImTransportMessage[],
): ImTransportMessage[] {
  return acceptEach(owner, messages, (message) => messageIndex.remember(message));
}

/** Deleted ones aren't among them. */
export function mapEnvelopes(
  owner: ImEngineOwner,
  envelopes: readonly ImTransportEnvelope[],
): ImTransportMessage[] {
  return acceptEach(
    owner,
    envelopes.filter(({ deleted }) => !deleted),
    (envelope) => mapTransportMessage(envelope, owner.userId),
  );
}

/** What is refused is left out: one client's odd message must not hide those of all others. */
function acceptEach<Item>(
  owner: ImEngineOwner,
  items: readonly Item[],
  accept: (item: Item) => ImTransportMessage,
): ImTransportMessage[] {
  return items.flatMap((item) => {
    try {
      return [accept(item)];
    } catch (error) {
      owner.reportRefusedMessage(error);
      return [];
    }
  });
}
