import { ImMentionedType } from '@/im/model/imEnums';
import type { ImMentionedInfo } from '@/im/model/transportMessage';

/** What a group text says of those it mentions; undefined when it mentions nobody. */
export function buildGroupMentionInfo(
  text: string,
  userIds: readonly string[] = [],
  mentionsAll = false,
): ImMentionedInfo | undefined {
  if (mentionsAll) return { type: ImMentionedType.ALL, userIdList: [], mentionedContent: text };
  const userIdList = [...new Set(userIds.map((id) => id.trim()).filter(Boolean))];
  if (userIdList.length === 0) return undefined;
  return { type: ImMentionedType.PART, userIdList, mentionedContent: text };
}
