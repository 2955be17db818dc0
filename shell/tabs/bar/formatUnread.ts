const MOST_SHOWN = 99;

/** Null shows nothing; an empty text shows a bare dot. An open-ended count may be higher still. */
export function formatUnread(count: number, isOpenEnded = false): string | null {
  const known = Number.isFinite(count) && count > 0 ? count : 0;
  if (known === 0) return isOpenEnded ? '' : null;
  if (known > MOST_SHOWN) return `${MOST_SHOWN}+`;
  return isOpenEnded ? `${known}+` : String(known);
}
