import type { NativeImMessageMap } from '../messageBudget';
import type { NativeImConversation } from '../nativeImConversation';
import type { NativeImMessage } from '../nativeImMessage';
import type { MessageSearchUser } from './searchRecords';

/** A piece of a text that matches a query, or of what stands between. */
export interface MessageSearchHighlight {
  readonly text: string;
  readonly match: boolean;
}

const MAX_HISTORY = 10;
const MAX_HISTORY_TEXT = 100;
const MAX_KEPT = 20_000;

/** Of texts that a search has read: the phone asks Java for each one, and the next letter needs them again. */
const lowerCased = new Map<string, string>();

export function messageSearchMatches(
  query: string,
  ...fields: readonly (string | undefined)[]
): boolean {
  const sought = lowerCase(query.trim());
  return sought !== '' && fields.some((field) => field && lowerCase(field).includes(sought));
}

/** Positions are those in the text's lower case, which is as long in all but a few languages. */
export function messageSearchHighlights(
  text: string,
  query: string,
): readonly MessageSearchHighlight[] {
  const sought = lowerCase(query.trim());
  if (sought === '') return [{ text, match: false }];
  const lowered = lowerCase(text);
  const pieces: MessageSearchHighlight[] = [];
  let start = 0;
  for (;;) {
    const found = lowered.indexOf(sought, start);
    const end = found === -1 ? text.length : found;
    pieces.push({ text: text.slice(start, end), match: false });
    if (found === -1) break;
    start = found + sought.length;
    pieces.push({ text: text.slice(found, start), match: true });
  }
  return pieces.filter((piece) => piece.text !== '');
}

/** For when nobody searches any longer. */
export function forgetSearchedTexts(): void {
  lowerCased.clear();
}

/** Each person once: what comes later counts. */
export function mergeMessageSearchUsers(
  first: readonly MessageSearchUser[],
  second: readonly MessageSearchUser[],
): readonly MessageSearchUser[] {
  return [...new Map([...first, ...second].map((user) => [user.userId, user])).values()];
}

/** Among what the phone holds. */
export function searchCachedMessages(
  query: string,
  messages: NativeImMessageMap,
  conversations: readonly NativeImConversation[],
): readonly NativeImMessage[] {
  const latest = conversations.flatMap((conversation) => conversation.latest ?? []);
  const held = [...[...messages.values()].flat(), ...latest];
  return mergeMessageSearchMessages(
    held.filter(({ recalled, text }) => !recalled && messageSearchMatches(query, text)),
  );
}

/** Each message once, the newest first. */
export function mergeMessageSearchMessages(
  messages: readonly NativeImMessage[],
): readonly NativeImMessage[] {
  const byKey = new Map(messages.map((message) => [keyOf(message), message]));
  return [...byKey.values()].sort((one, other) => other.sentTime - one.sentTime);
}

/** The latest entry first; the same words in other letter cases are one entry. */
export function updateMessageSearchHistory(
  history: readonly string[],
  entry: string,
): readonly string[] {
  const added = entry.trim().slice(0, MAX_HISTORY_TEXT);
  if (added === '') return history;
  const others = history.filter((text) => lowerCase(text) !== lowerCase(added));
  return [added, ...others].slice(0, MAX_HISTORY);
}

function keyOf({ conversationKind, targetId, messageUId, id }: NativeImMessage): string {
  return [conversationKind, targetId, messageUId ?? id].join(':');
}

function lowerCase(text: string): string {
  const known = lowerCased.get(text);
  if (known !== undefined) return known;
  if (lowerCased.size === MAX_KEPT) lowerCased.clear();
  const lowered = text.toLocaleLowerCase();
  lowerCased.set(text, lowered);
  return lowered;
}
