/** What was read before, unless there is news: a poll without any draws nothing. */
export function keepSame<Read>(held: Read, found: Read): Read {
  return JSON.stringify(held) === JSON.stringify(found) ? held : found;
}
