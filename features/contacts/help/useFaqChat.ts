import { useEffect, useState } from 'react';
import { type ContactFaqTopic, findContactFaqTopic } from './contactFaqTopics';

export type FaqEntry =
  | { readonly id: number; readonly question: string }
  /** Null where nothing fits. */
  | { readonly id: number; readonly topic: ContactFaqTopic | null };

const TYPING_MS = 550;

/** Questions and answers, one at a time; they last as long as the page. */
export function useFaqChat() {
  const [entries, setEntries] = useState<readonly FaqEntry[]>([]);
  const [pending, setPending] = useState<{ readonly topic: ContactFaqTopic | null } | null>(null);
  useEffect(() => {
    if (!pending) return;
    const timer = setTimeout(() => {
      setEntries((held) => [...held, { id: held.length + 1, topic: pending.topic }]);
      setPending(null);
    }, TYPING_MS);
    return () => clearTimeout(timer);
  }, [pending]);
  return {
    entries,
    /** An answer is on its way. */
    isTyping: pending !== null,
    ask: (text: string, topic: ContactFaqTopic | null = findContactFaqTopic(text)) => {
      const question = text.trim();
      if (question === '' || pending) return;
      setEntries((held) => [...held, { id: held.length + 1, question }]);
      setPending({ topic });
    },
  };
}
