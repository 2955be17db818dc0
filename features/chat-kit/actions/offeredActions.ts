/*
 * Decides what a user can do with a message. A single table pairs each action id with a test of
 * the message and the user's rights, and listing keeps the ids whose test passes. The order of the
 * table is therefore the order of the result. The tests don't consult one another, so the
 * conditions of one action can change without touching the rest.
 */
import {
  canAnswerMessage,
  canRecallMessage,
  isLegacyMessage,
  isOnService,
} from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { hasCard } from '../row/MessageCard';
import { canTranslateMessage } from '../translation/canTranslateMessage';

/** What the user may do in the chat. */
export interface MessageRights {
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

/**
 * Taken from the keys of the table: a new entry there stops `ACTION_LABELS` from compiling until
 * it has a label, too.
 */
export type MessageActionId = keyof typeof OFFERS;

/** In the order in which they are shown. */
const OFFERS = {
  retry: (message, { canWrite, userId }) => {
    const { outgoing, delivery, senderUserId, sdkMessageId, rawSource } = message;
    // Being outgoing isn't enough; the sender must also be the user whose rights these are.
    const isOwn = outgoing && senderUserId === userId;
    // A failed message with neither an SDK id nor an SDK source can be retried only if it still
    // holds its attachment.
    const hasTransport = sdkMessageId !== undefined || rawSource === 'sdk';
    // A file whose upload failed has never reached the transport.
    const canGo = hasTransport || message.pendingAttachment !== undefined;
    return canWrite && isOwn && delivery === 'failed' && canGo && !isLegacyMessage(message);
  },
  reply: (message, { canWrite }) => canWrite && canAnswerMessage(message),
  copy: hasText,
  translate: (message, { canTranslate }) => canTranslate && canTranslateMessage(message),
  forward: (message, { canForward }) =>
    canForward &&
    message.contactCard !== undefined &&
    message.delivery === 'sent' &&
    !isLegacyMessage(message),
  favorite: (message, { canSaveFavorite }) => {
    const { mediaKind, delivery } = message;
    // Of these nothing can be kept: the user would only hear of a failure.
    const isKeepable = !hasCard(message) && delivery === 'sent' && mediaKind !== 'voice';
    // There must be something to keep: a message of mere blanks needs a `mediaKind` to pass.
    return canSaveFavorite && isKeepable && (hasText(message) || mediaKind !== undefined);
  },
  pin: (message, { canPin }) => {
    const { conversationKind, system, recalled } = message;
    // `isManager` has no say here; the caller settles who may pin through `canPin`.
    return conversationKind === 'group' && canPin && isOnService(message) && !system && !recalled;
  },
  recall: (message, { userId, isManager }) => canRecallMessage(message, userId, isManager),
  report: (message, { canReport }) =>
    canReport && !message.outgoing && message.messageUId !== undefined && !isLegacyMessage(message),
  // Needs no right, so a message that failed can be removed as well.
  delete: (message) => !isLegacyMessage(message),
} satisfies Record<string, Offer>;

export function listMessageActions(
  message: NativeImMessage,
  rights: MessageRights,
): readonly MessageActionId[] {
  // String keys come back in the order in which they were written. An id that looks like an
  // integer would jump to the front.
  const ids = Object.keys(OFFERS) as MessageActionId[];
  return ids.filter((id) => OFFERS[id](message, rights));
}

function hasText({ text }: NativeImMessage): boolean {
  // Whitespace alone counts as no text.
  return text.trim() !== '';
}
