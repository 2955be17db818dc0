import { ImMessageType } from '@/im/model/imEnums';
import type { ImTransportEnvelope } from '@/im/model/transportEnvelope';
import { readTransportTime } from '@/im/model/transportFields';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { createSignal } from '@/platform/signal/createSignal';

/** "connected" after each connection, also the first; "recall" after somebody took a message back. */
export type ImResyncReason = 'connected' | 'recall';

export interface ImReactionChange {
  readonly targetId: string;
  readonly conversationType: 'PERSON' | 'GROUP';
  readonly messageId: string;
}

export const RECALL_COMMAND = 'RC:RcCmd';
const RECALL_NOTICE = 'RC:RcNtf';
const REACTION_CHANGE = 'reaction.change';

const resyncs = createSignal<[ImResyncReason]>();
const reactionChanges = createSignal<[ImReactionChange]>();

/** Lists and open chats listen, and read again what they may have missed. */
export const subscribeImTransportResync = resyncs.subscribe;
export const requestImTransportResync = resyncs.emit;
export const subscribeImReactionChange = reactionChanges.subscribe;

/**
 * Takes in an envelope that changes something instead of saying something; false for any other. A recall
 * delivers the copy that takes the place of its message, if that is known.
 */
export function applyImTransportControl(
  envelope: ImTransportEnvelope,
  findMessage: (messageUId: string) => ImTransportMessage | undefined,
  deliver: (message: ImTransportMessage) => void,
): boolean {
  if (envelope.objectName === REACTION_CHANGE) {
    announceReaction(envelope);
    return true;
  }
  if (envelope.objectName !== RECALL_COMMAND) return false;
  const message = findMessage(recalledMessageId(envelope) ?? '');
  try {
    if (message?.targetId === envelope.targetId) deliver(toRecall(message, envelope));
  } finally {
    requestImTransportResync('recall');
  }
  return true;
}

export function tellsOfRecall({ recalled, objectName }: ImTransportEnvelope): boolean {
  return recalled === true || objectName === RECALL_COMMAND || objectName === RECALL_NOTICE;
}

export function recalledMessageId({ content }: ImTransportEnvelope): string | undefined {
  const id = content.messageUId ?? content.messageId;
  return typeof id === 'string' ? id : undefined;
}

function announceReaction({ targetId, conversationType, content }: ImTransportEnvelope): void {
  const { messageId } = content;
  const isChat = conversationType === 'PERSON' || conversationType === 'GROUP';
  if (typeof messageId !== 'string' || !messageId || !isChat) return;
  reactionChanges.emit({ targetId, conversationType, messageId });
}

function toRecall(
  message: ImTransportMessage,
  { sentAt }: ImTransportEnvelope,
): ImTransportMessage {
  const isRecalled = message.messageType === ImMessageType.RECALL;
  return {
    ...message,
    messageType: ImMessageType.RECALL,
    text: '',
    // The original has them; twice they would make a long message too large to be recalled.
    rawData: undefined,
    fields: undefined,
    // Commands are repeated; what was recalled first is the original.
    originalMessage: isRecalled ? message.originalMessage : message,
    recallTime: readTransportTime(sentAt),
  };
}
