import { useEffect, useState } from 'react';

const SHOWN_MS = 1600;

/** Which text was copied just now; null soon after. */
export function useCopiedMark() {
  const [copied, setCopied] = useState<{ readonly text: string } | null>(null);
  useEffect(() => {
    if (!copied) return;
    const timer = setTimeout(() => setCopied(null), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [copied]);
  return {
    copiedText: copied?.text ?? null,
    /** A record of its own each time, so that the mark stays as long after a second copy. */
    markCopied: (text: string | null) => setCopied(text === null ? null : { text }),
  };
}
