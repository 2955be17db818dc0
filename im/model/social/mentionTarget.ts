import { isRecord } from '@/api/isRecord';
import { personName } from '../personName';

/** Somebody whom the user follows, and can mention. */
export interface ImMentionTarget {
  readonly socialUid: string;
  readonly name: string;
}

/** Undefined for somebody who can't be mentioned. */
export function parseImMentionTarget(record: unknown): ImMentionTarget | undefined {
  if (!isRecord(record)) return undefined;
  const { socialUid } = record;
  if (typeof socialUid !== 'string' || socialUid === '') return undefined;
  return { socialUid, name: personName(record) || socialUid };
}

/** The mentioned with one more, or without the one who was there already. */
export function toggleMention(mentioned: readonly string[], socialUid: string): readonly string[] {
  return mentioned.includes(socialUid)
    ? mentioned.filter((uid) => uid !== socialUid)
    : [...mentioned, socialUid];
}
