import { useEffect, useState } from 'react';

/** One question to a server for each pause in typing. */
const TYPING_PAUSE = 400;

/** The text as it last stood still for a while; an emptied one counts at once. */
export function useSettledText(text: string): string {
  const [settled, setSettled] = useState(text);
  if (!text && settled) setSettled('');
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), TYPING_PAUSE);
    return () => clearTimeout(timer);
  }, [text]);
  return settled;
}
