/*
 * Turns an unknown value into the display of a message's sender. The required fields are checked
 * first, then the optional texts from a table of names and limits. A bad field refuses the whole
 * display instead of being dropped, and unknown fields are left behind.
 */
import { isRecord } from '@/api/isRecord';
import { withoutDirectionMarks } from './directionMarks';

/** The sender's profile as the server saw it when the message was sent. */
export interface ImMessageSenderDisplay {
  readonly userId: string;
  readonly name: string;
  /** A date text. */
  readonly observedAt: string;
  readonly nickname?: string;
  readonly portraitUri?: string;
  readonly publicUid?: string;
  readonly socialUid?: string;
  readonly selectedAvatarFrame?: string;
}

const MAX_TEXT = 256;
/**
 * Adding an optional field takes an entry here as well as in the interface; the parser reads no
 * others.
 */
const OPTIONAL_TEXTS = [
  ['nickname', MAX_TEXT],
  ['portraitUri', 2048],
  ['publicUid', MAX_TEXT],
  ['socialUid', MAX_TEXT],
  ['selectedAvatarFrame', MAX_TEXT],
] as const;

/** Undefined for a display that is malformed or belongs to somebody else. */
export function parseImMessageSenderDisplay(
  value: unknown,
  senderUserId: string,
): ImMessageSenderDisplay | undefined {
  if (!isRecord(value) || value.userId !== senderUserId) return undefined;
  const { name, observedAt } = value;
  // Blank names are refused, but spaces around a good one stay. Length is measured before
  // direction marks are taken out.
  if (typeof name !== 'string' || name.length > MAX_TEXT || name.trim() === '') return undefined;
  if (typeof observedAt !== 'string' || Number.isNaN(Date.parse(observedAt))) return undefined;
  const texts: Partial<Record<(typeof OPTIONAL_TEXTS)[number][0], string>> = {};
  for (const [field, limit] of OPTIONAL_TEXTS) {
    const text = value[field];
    // A missing field leaves no key in the result, whereas null goes on to the next check and
    // refuses the display.
    if (text === undefined) continue;
    if (typeof text !== 'string' || text.length > limit) return undefined;
    texts[field] = withoutDirectionMarks(text);
  }
  return { userId: senderUserId, name: withoutDirectionMarks(name), observedAt, ...texts };
}
