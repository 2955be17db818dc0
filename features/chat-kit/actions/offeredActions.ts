import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { hasCard } from '../row/MessageCard';
import { canTranslateMessage } from '../translation/canTranslateMessage';

/** What the user may do in the chat. */
export interface MessageRights {
  readonly kind: ImConversationKind;
  readonly userId: string | undefined;
  /** Looks after the group. */
  readonly isManager: boolean;
  readonly canWrite: boolean;
  readonly canTranslate: boolean;
  readonly canForward: boolean;
  readonly canSaveFavorite: boolean;
  readonly canPin: boolean;
  /** Whether the service takes reports at all. */
  readonly canReport: boolean;
}

type Offer = (message: NativeImMessage, rights: MessageRights) => boolean;

export type MessageActionId = keyof typeof OFFERS;

/** In the order in which they are shown. */
const OFFERS = {
  retry: (message, { canWrite, userId }) => {
    const { outgoing, delivery, senderUserId, sdkMessageId, rawSource } = message;
    const isOwn = outgoing && senderUserId === userId;
    const hasTransport = sdkMessageId !== undefined || rawSource === 'sdk';
    // A file whose upload failed has never reached the transport.
    const canGo = hasTransport || message.pendingAttachment !== undefined;
    return canWrite && isOwn && delivery === 'failed' && canGo && !isLegacy(message);
  },
  reply: (message, { canWrite }) => canWrite && isOnService(message),
  copy: hasText,
  translate: (message, { canTranslate }) => canTranslate && canTranslateMessage(message),
  forward: (message, { canForward }) =>
    canForward &&
    message.contactCard !== undefined &&
    message.delivery === 'sent' &&
    !isLegacy(message),
  favorite: (message, { canSaveFavorite }) => {
    const { mediaKind, delivery } = message;
    // Of these nothing can be kept: the user would only hear of a failure.
    const isKeepable = !hasCard(message) && delivery === 'sent' && mediaKind !== 'voice';
    return canSaveFavorite && isKeepable && (hasText(message) || mediaKind !== undefined);
  },
  pin: (message, { kind, canPin }) =>
    kind === 'group' && canPin && isOnService(message) && !message.system && !message.recalled,
  recall: (message, { kind, userId, isManager }) =>
    isOnService(message) && (message.senderUserId === userId || (kind === 'group' && isManager)),
  report: (message, { canReport }) =>
    canReport && !message.outgoing && message.messageUId !== undefined && !isLegacy(message),
  delete: (message) => !isLegacy(message),
} satisfies Record<string, Offer>;

export function listMessageActions(
  message: NativeImMessage,
  rights: MessageRights,
): readonly MessageActionId[] {
  const ids = Object.keys(OFFERS) as MessageActionId[];
  return ids.filter((id) => OFFERS[id](message, rights));
}

/** Whether people can react to it and refer to it. */
export function isOnService(message: NativeImMessage): boolean {
  return message.delivery === 'sent' && Boolean(message.messageUId) && !isLegacy(message);
}

/** The older service's history can only be read. */
function isLegacy({ historySource }: NativeImMessage): boolean {
  return historySource === 'rongcloud';
}

function hasText({ text }: NativeImMessage): boolean {
  return text.trim() !== '';
}
