/*
 * Turns an untyped mention record into either everybody or a list of distinct user ids, and gives
 * undefined for what fits neither.
 */
import { isRecord } from '@/api/isRecord';
import { ImMentionedType } from './imEnums';

export interface NativeImMention {
  readonly all: boolean;
  /** Empty when everybody is meant. */
  readonly userIds: readonly string[];
}

export function parseNativeImMention(value: unknown): NativeImMention | undefined {
  if (!isRecord(value)) return undefined;
  if (value.type === ImMentionedType.ALL) return { all: true, userIds: [] };
  if (value.type !== ImMentionedType.PART || !Array.isArray(value.userIdList)) return undefined;
  // Non-strings become '' and are filtered out below, so [' a ', 'a', 3] gives ['a'].
  const ids = value.userIdList.map((id) => (typeof id === 'string' ? id.trim() : ''));
  const userIds = [...new Set(ids)].filter((id) => id !== '');
  return userIds.length > 0 ? { all: false, userIds } : undefined;
}
