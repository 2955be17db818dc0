import { useEffect, useEffectEvent, useState } from 'react';
import { useStableRecord } from '../flow/useStableRecord';

/**
 * What the current request was answered; nothing until then, or when it failed. An answer that
 * comes after the request has changed is dropped.
 */
export function useAnswer<Request extends object, Answer>(
  nextRequest: Request,
  ask: (request: Request, signal: AbortSignal) => Promise<Answer>,
): Answer | undefined {
  const request = useStableRecord(nextRequest);
  const [answered, setAnswered] = useState<{ request: Request; answer: Answer }>();
  const start = useEffectEvent(ask);
  useEffect(() => {
    const run = new AbortController();
    const keep = (answer: Answer) => {
      if (!run.signal.aborted) setAnswered({ request, answer });
    };
    start(request, run.signal).then(keep, () => {});
    return () => run.abort();
  }, [request]);
  return answered?.request === request ? answered.answer : undefined;
}
