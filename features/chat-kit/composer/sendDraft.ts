import { MARUDO_ENGLISH_COMMUNITY_GROUP_ID } from '@/config/messaging';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { type DraftMention, localImMessageSendPolicyErrorKey } from '@/im/model/sendPolicy';
import type { NativeImOperations } from '@/im/session/nativeImOperations';

export interface TextComposerPorts {
  readonly userId: string | undefined;
  /** Of the messaging session: what was being sent in an earlier one is no longer heard of. */
  readonly generation: number;
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly canCompose: boolean;
  readonly canMentionAll: boolean;
  /** Those that the chat holds. */
  readonly messages: readonly NativeImMessage[];
  readonly sendText: NativeImOperations['sendText'];
  readonly retryMessage: NativeImOperations['retryMessage'];
  /** Shows a line at the field; null clears it. */
  readonly onError: (text: string | null) => void;
}

export interface SentDraft {
  readonly text: string;
  readonly mentions: readonly DraftMention[];
  readonly reply: NativeImMessage | undefined;
}

/** What the app itself can tell against a text. */
export function findDraftRefusal(
  { text, mentions }: SentDraft,
  { kind, targetId, canMentionAll }: TextComposerPorts,
) {
  if (!canMentionAll && mentions.some(({ all }) => all)) return 'social.groupMentionAllRestricted';
  const conversationType = kind === 'group' ? 'GROUP' : 'PERSON';
  return localImMessageSendPolicyErrorKey({ conversationType, targetId, text, mentions });
}

/** Sends the message of the chat again that stands for the draft: the other side has it once. */
export async function resendDraft(
  { delivery, id }: NativeImMessage,
  { kind, targetId, retryMessage }: TextComposerPorts,
): Promise<boolean> {
  // The user has pressed it in the chat; there they see how that goes.
  return delivery !== 'failed' || retryMessage(kind, targetId, id);
}

export function sendDraft(
  { text, mentions, reply }: SentDraft,
  { kind, targetId, sendText }: TextComposerPorts,
): Promise<boolean> {
  if (mentions.length === 0) return sendText(kind, targetId, text, reply);
  const userIds = mentions.flatMap(({ userId }) => userId ?? []);
  const mentionsAll = mentions.some(({ all }) => all);
  // There the service allows Chinese in names alone.
  const needsRanges = kind === 'group' && targetId === MARUDO_ENGLISH_COMMUNITY_GROUP_ID;
  const ranges = needsRanges ? ([mentions] as const) : [];
  return sendText(kind, targetId, text, reply, undefined, userIds, mentionsAll, ...ranges);
}
