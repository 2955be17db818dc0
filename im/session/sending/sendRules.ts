/*
 * Holds the rules that the app checks itself before a message gets a row. The require functions
 * return nothing if all is well and throw otherwise, so a caller runs them one after another and
 * goes on if none has thrown. The errors are mostly built by refusal, which translates a message
 * key into the text that people read. What mayManageChat finds out about the user decides whether
 * requireSendableText lets links through.
 */
import '@/ui/i18n/messages/messageConnection';
import {
  attachmentSizeError,
  type ImAttachment,
  VIDEO_MAX_DURATION_SECONDS,
} from '@/im/model/attachmentPolicy';
import { type ContactCard, parseContactCard } from '@/im/model/cards/contactCard';
import { type LiveRoomCard, parseLiveRoomCard } from '@/im/model/cards/liveRoomCard';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { ImGroupRole } from '@/im/model/memberPermissions';
import { canSendImMessageLinks, messagePolicyError } from '@/im/model/messageLinks';
import { canAnswerMessage } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { imMessageSendPolicyErrorKey } from '@/im/model/sendPolicy';
import { isImReady } from '@/im/transport/engine';
import { connectionUnavailableError } from '@/im/transport/runtimeErrors';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import type { NativeImState } from '../nativeImState';

/**
 * Serves twice: compared with the store's error, and as the key of the text that is shown.
 */
const SIGNED_IN_ELSEWHERE = 'social.messageSignedInElsewhere';

export type SentCard = ContactCard | LiveRoomCard;

/** Why the app itself doesn't do what the user asks for. */
export function refusal(key: MessageKey, cause?: unknown): Error {
  // Translated at once, in the language of that moment. Without a cause the options are left out,
  // so the error has no cause property at all.
  return new Error(t(key), cause === undefined ? undefined : { cause });
}

/** The failure as people should read it. */
export function sendingFailure(error: unknown): unknown {
  // An error that isn't about the sending policy passes unchanged; a translated one keeps the
  // original as its cause.
  const key = imMessageSendPolicyErrorKey(error);
  return key ? refusal(key, error) : error;
}

/** Who looks after a group may send links there, and mention everybody. */
export function mayManageChat(
  { payload, groups }: Pick<NativeImState, 'payload' | 'groups'>,
  kind: ImConversationKind,
  targetId: string,
): boolean {
  // A group that isn't in the list gives no role, and missing permissions count as not being an
  // admin.
  const group = kind === 'group' ? groups.find(({ id }) => id === targetId) : undefined;
  const role = group?.role as ImGroupRole | undefined;
  return canSendImMessageLinks(kind, payload?.permissions.isAdmin === true, role);
}

/** Whom a message mentions: nobody in a private chat, and never its writer. */
export function mentionedUsers(
  kind: ImConversationKind,
  userIds: readonly string[],
  ownUserId: string,
): readonly string[] {
  if (kind === 'private') return [];
  // Trimmed before the set, so 'u1' and ' u1' count once. With own id 'me', the list ' u1', 'u1',
  // '', 'me' becomes 'u1'.
  const ids = new Set(userIds.map((id) => id.trim()));
  return [...ids].filter((id) => id !== '' && id !== ownUserId);
}

/** `error` is the store's: it knows of a login elsewhere, which no better network mends. */
export function requireConnection(userId: string, error: string | null): void {
  if (isImReady(userId)) return;
  throw error === SIGNED_IN_ELSEWHERE ? refusal(error) : connectionUnavailableError();
}

export function requireCard(card: SentCard, hasReply: boolean): void {
  const isLiveRoom = 'roomId' in card;
  const parsed = isLiveRoom ? parseLiveRoomCard(card) : parseContactCard(card);
  // A card can't go along with an answer: even a valid one is refused if there is a reply.
  if (parsed && !hasReply) return;
  throw refusal(isLiveRoom ? 'social.liveRoomUnavailable' : 'social.contactCardUnavailable');
}

export function requireSendableText(text: string, areLinksAllowed: boolean): void {
  const reason = messagePolicyError(text, areLinksAllowed);
  // The restriction on links is a key and gets translated; any other reason becomes the error's
  // text as it is.
  if (reason === 'social.messageLinksRestricted') throw refusal(reason);
  if (reason) throw new Error(reason);
}

export function requireRepliable(
  message: NativeImMessage,
  kind: ImConversationKind,
  targetId: string,
): void {
  // A message from another chat can't be quoted here, whatever its own state.
  const isOfChat = message.conversationKind === kind && message.targetId === targetId;
  if (!isOfChat || !canAnswerMessage(message)) throw refusal('social.messageReplyUnavailable');
}

export function requireSendableAttachment({ kind, size, duration = 0 }: ImAttachment): void {
  const key = attachmentSizeError(kind, size);
  if (key) throw refusal(key);
  // A missing duration counts as 0 and passes, and so does one of exactly the limit.
  if (kind === 'video' && duration > VIDEO_MAX_DURATION_SECONDS) {
    throw refusal('social.mediaVideoDurationExceeded');
  }
}
