/*
 * Judges the newest winddown answer by the app's presence and the monotonic clock, and gives the
 * result to everything beneath it. An answer counts only if it was requested since the app last
 * came to the foreground and its time has not run out; no answer means closed. Components draw
 * from the context values, while requirePlatformAccess judges afresh at the moment of the call.
 */
import { type ReactNode, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { getAppApiBaseUrl } from '@/config/environment';
import { useEnvironmentValue } from '@/frame/app-config/useEnvironmentValue';
import { clock } from '@/platform/clock/clock';
import { type AppPresence, createAppPresence } from './appPresence';
import type { WinddownAnswer } from './fetchWinddownConfig';
import { PlatformWinddownContext, refusePlatformAccess } from './usePlatformWinddown';
import { useWinddownAnswer } from './useWinddownAnswer';
import { millisecondsUntilClosed, platformAccessBlocked } from './winddownConfig';

/**
 * setTimeout holds its delay in 32 signed bits, and a longer one would fire almost at once.
 */
const LONGEST_TIMER_MS = 2_147_483_647;

/** Closes the platform side of the app whenever the server has not just said that it is open. */
export function PlatformWinddownProvider({ children }: { children: ReactNode }) {
  const [appPresence] = useState(createAppPresence);
  const presence = useSyncExternalStore(appPresence.subscribe, appPresence.current);
  const baseUrl = useEnvironmentValue(getAppApiBaseUrl);
  const { answer, isPending } = useWinddownAnswer(baseUrl, presence);
  // Time passing causes no draw by itself, so a timer has the snapshot checked again at the
  // closing moment.
  const isOpen = useSyncExternalStore(
    (onChange) => callWhenClosed(answer, onChange),
    () => isPlatformOpen(answer, presence),
  );

  const drawn = useRef({ baseUrl, answer });
  // Set after the draw is committed, so a draw that React throws away never reaches the check.
  useLayoutEffect(() => {
    drawn.current = { baseUrl, answer };
  }, [baseUrl, answer]);
  // One function for the provider's whole life. It compares the base address again because the
  // environment can change without a draw.
  const [requirePlatformAccess] = useState(() => () => {
    const isCurrent = drawn.current.baseUrl === getAppApiBaseUrl();
    if (!isCurrent || !isPlatformOpen(drawn.current.answer, appPresence.current())) {
      refusePlatformAccess();
    }
  });

  // An answer from before the return counts as loading, not as a refusal, so PlatformTransferGate
  // keeps its content mounted meanwhile.
  const loading = answer ? !isOfThisVisit(answer, presence) : isPending;
  return (
    <PlatformWinddownContext value={{ platformBlocked: !isOpen, loading, requirePlatformAccess }}>
      {children}
    </PlatformWinddownContext>
  );
}

function isPlatformOpen(answer: WinddownAnswer | undefined, presence: AppPresence): boolean {
  if (!answer || !isOfThisVisit(answer, presence)) return false;
  return !platformAccessBlocked(answer.config, elapsedSince(answer));
}

/** An answer counts until the app leaves the foreground. */
function isOfThisVisit({ requestedAt }: WinddownAnswer, { isActive, since }: AppPresence): boolean {
  // After a return at 500, an answer requested at 480 doesn't count, even if it arrives at 520.
  return isActive && requestedAt >= since;
}

function callWhenClosed(answer: WinddownAnswer | undefined, onClosed: () => void): () => void {
  const wait = answer ? millisecondsUntilClosed(answer.config, elapsedSince(answer)) : 0;
  if (wait <= 0 || wait === Number.POSITIVE_INFINITY) return () => {};
  // One millisecond more, so that the check falls past the closing moment, not right on it.
  const timer = setTimeout(onClosed, Math.min(wait + 1, LONGEST_TIMER_MS));
  return () => clearTimeout(timer);
}

function elapsedSince({ receivedAt }: WinddownAnswer): number {
  return clock.monotonicNow() - receivedAt;
}
