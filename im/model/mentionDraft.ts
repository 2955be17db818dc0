import type { DraftMention } from './sendPolicy';

/** All positions count UTF-16 units of the draft's text. */
export interface MentionQuery {
  /** Of the "@". */
  readonly start: number;
  readonly end: number;
  /** What is written after the "@". */
  readonly query: string;
}

/** Whom a mention shall mean: one member, or all of them. */
export interface MentionCandidate {
  readonly name: string;
  readonly userId?: string;
  readonly all?: boolean;
}

interface MentionDraft {
  readonly text: string;
  readonly cursor: number;
  readonly mentions: readonly DraftMention[];
}

export const MAX_DRAFT_LENGTH = 2000;
const MAX_QUERY_LENGTH = 120;
/** Before an "@" they make it a part of an address. */
const ADDRESS_CHARACTER = /[A-Za-z0-9_%+.-]/;
const WORD_CHARACTER = /[\p{L}\p{N}_]/u;

/** What is being written after an "@" at the caret; undefined while nobody is being mentioned. */
export function mentionQueryAt(
  text: string,
  caret: number,
  mentions: readonly DraftMention[],
): MentionQuery | undefined {
  const start = text.slice(0, caret).lastIndexOf('@');
  const isOpen =
    start !== -1 &&
    !ADDRESS_CHARACTER.test(text.charAt(start - 1)) &&
    !mentions.some((mention) => mention.start === start);
  const query = text.slice(start + 1, caret);
  if (!isOpen || query.length > MAX_QUERY_LENGTH || /[\r\n]/.test(query)) return undefined;
  return { start, end: caret, query };
}

/** Puts a mention in the place of a range; undefined when there is no name, or no room for it. */
export function insertDraftMention(
  text: string,
  mentions: readonly DraftMention[],
  range: Pick<MentionQuery, 'start' | 'end'>,
  { name, userId, all }: MentionCandidate,
): MentionDraft | undefined {
  const cleanName = name
    .replace(/^[@\s]+/, '')
    .trim()
    .replace(/\s+/g, ' ');
  if (!cleanName || !(all || userId)) return undefined;
  const { start, end } = range;
  const space = start > 0 && !/\s/.test(text.charAt(start - 1)) ? ' ' : '';
  const token = `@${cleanName}`;
  const inserted = `${space}${token} `;
  const next = text.slice(0, start) + inserted + text.slice(end);
  if (next.length > MAX_DRAFT_LENGTH) return undefined;

  const growth = inserted.length - (end - start);
  const kept = mentions.flatMap((mention) => {
    if (mention.end <= start) return mention;
    return mention.start >= end ? moveMention(mention, growth) : [];
  });
  const tokenStart = start + space.length;
  const added = { userId, all, token, start: tokenStart, end: tokenStart + token.length };
  return { text: next, cursor: start + inserted.length, mentions: [...kept, added] };
}

/** The mentions that outlast a change of the text, and where that leaves the caret. */
export function editMentionDraft(
  previous: string,
  next: string,
  mentions: readonly DraftMention[],
): Omit<MentionDraft, 'text'> {
  const shorter = Math.min(previous.length, next.length);
  let start = 0;
  while (start < shorter && previous[start] === next[start]) start += 1;
  let previousEnd = previous.length;
  let cursor = next.length;
  while (previousEnd > start && cursor > start && previous[previousEnd - 1] === next[cursor - 1]) {
    previousEnd -= 1;
    cursor -= 1;
  }

  const kept = mentions
    .filter((mention) => start >= mention.end || previousEnd <= mention.start)
    .map((mention) =>
      mention.start >= start ? moveMention(mention, cursor - previousEnd) : mention,
    )
    .filter((mention) => standsIn(next, mention));
  return { cursor, mentions: kept };
}

export function moveMention(mention: DraftMention, by: number): DraftMention {
  return { ...mention, start: mention.start + by, end: mention.end + by };
}

/** A letter right after the name makes it another one. */
function standsIn(text: string, { token, start, end }: DraftMention): boolean {
  return text.slice(start, end) === token && !WORD_CHARACTER.test(text.charAt(end));
}
