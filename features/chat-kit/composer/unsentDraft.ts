import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { SentDraft } from './sendDraft';

/** A text that the field got back, though it also stands in the chat, as not sent. */
export interface UnsentDraft extends SentDraft {
  readonly clientMessageId: string;
}

/** The message that stands for the draft in the chat, unless the draft has changed since. */
export function findUnsentRow(
  unsent: UnsentDraft | undefined,
  draft: SentDraft,
  messages: readonly NativeImMessage[],
): NativeImMessage | undefined {
  if (!unsent || !isSameDraft(unsent, draft)) return undefined;
  return messages.findLast(
    ({ clientMessageId, text }) =>
      clientMessageId === unsent.clientMessageId && text === unsent.text,
  );
}

function isSameDraft(one: SentDraft, other: SentDraft): boolean {
  return (
    one.text === other.text &&
    one.reply?.id === other.reply?.id &&
    one.mentions.length === other.mentions.length &&
    one.mentions.every(({ userId }, index) => userId === other.mentions[index]?.userId)
  );
}
