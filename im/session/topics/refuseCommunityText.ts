/*
 * Checks a message on the phone before it goes out, first each text by the sending policy and then
 * the size of the whole content. The first refusal is the one given.
 */
import { localImMessageSendPolicyErrorKey } from '@/im/model/sendPolicy';
import type { CommunityMessagePayload } from '@/im/model/topics/communityMessages';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { CommunityConversation } from './communityMessagePorts';

const MAX_CONTENT_LENGTH = 16_000;
const TEXT_FIELDS = ['content', 'text', 'title', 'caption'] as const;
/** Their field "content" is no text. */
const MEDIA_NAMES = ['RC:ImgMsg', 'RC:HQVCMsg', 'RC:VcMsg'];

/** Why the service would not take the message; undefined when it may go out. */
export function refuseCommunityText(
  conversation: CommunityConversation,
  parentGroupId: string | undefined,
  { objectName, content, selectedDraftMentions: mentions }: CommunityMessagePayload,
): MessageKey | undefined {
  for (const field of TEXT_FIELDS) {
    const text = content[field];
    if (typeof text !== 'string') continue;
    // The text check is skipped for this one field; a caption of the same message is still
    // checked.
    if (field === 'content' && MEDIA_NAMES.includes(objectName)) continue;
    const refusal = localImMessageSendPolicyErrorKey({
      ...conversation,
      parentGroupId,
      text,
      mentions,
    });
    if (refusal) return refusal;
  }
  // Counts the JSON, not the bare text, so names, quotes and escapes add to it. With `content` as
  // the only field they take 14 characters: 15,986 plain letters pass, 15,987 do not.
  return JSON.stringify(content).length > MAX_CONTENT_LENGTH
    ? 'community.messages.tooLong'
    : undefined;
}
