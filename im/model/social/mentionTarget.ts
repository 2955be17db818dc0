import { isRecord } from '@/api/isRecord';

/** Somebody whom the user follows, and can mention. */
export interface ImMentionTarget {
  readonly socialUid: string;
  readonly name: string;
}

/** Undefined for somebody who can't be mentioned. */
export function parseImMentionTarget(record: unknown): ImMentionTarget | undefined {
  if (!isRecord(record)) return undefined;
  const { socialUid, nickname, name } = record;
  if (typeof socialUid !== 'string' || socialUid === '') return undefined;
  const shown = [nickname, name].find((text) => typeof text === 'string' && text.trim() !== '');
  return { socialUid, name: typeof shown === 'string' ? shown.trim() : socialUid };
}

/** The mentioned with one more, or without the one who was there already. */
export function toggleMention(mentioned: readonly string[], socialUid: string): readonly string[] {
  return mentioned.includes(socialUid)
    ? mentioned.filter((uid) => uid !== socialUid)
    : [...mentioned, socialUid];
}
