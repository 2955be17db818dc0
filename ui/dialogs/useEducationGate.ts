/*
 * Keeps the ticks and the countdown in one state object, together with the arguments it was
 * started for. When these differ from the current ones, the state is replaced during render; an
 * effect then takes off one second at a time.
 */
import { useEffect, useState } from 'react';

interface GateState {
  isOpen: boolean;
  countdownSec: number;
  ticked: readonly string[];
  secondsLeft: number;
}

const start = (isOpen: boolean, countdownSec: number): GateState => ({
  isOpen,
  countdownSec,
  ticked: [],
  secondsLeft: countdownSec,
});

/** Confirming takes every warning ticked and the countdown over; each opening starts afresh. */
export function useEducationGate(
  isOpen: boolean,
  countdownSec: number,
  warnings: readonly string[],
) {
  const [state, setState] = useState(() => start(isOpen, countdownSec));
  // The new state stores the current arguments, so the next render finds no difference and the
  // reset doesn't loop.
  if (state.isOpen !== isOpen || state.countdownSec !== countdownSec) {
    setState(start(isOpen, countdownSec));
  }
  const { ticked, secondsLeft } = state;

  // Each tick changes `secondsLeft`, which runs the effect again for the next second. The cleanup
  // drops a pending timer on closing or unmounting.
  useEffect(() => {
    if (!isOpen || secondsLeft <= 0) return;
    const timer = setTimeout(
      () => setState((now) => ({ ...now, secondsLeft: now.secondsLeft - 1 })),
      1000,
    );
    return () => clearTimeout(timer);
  }, [isOpen, secondsLeft]);

  return {
    secondsLeft,
    isTicked: (warning: string) => ticked.includes(warning),
    toggle: (warning: string) =>
      setState((now) => ({
        ...now,
        ticked: now.ticked.includes(warning)
          ? now.ticked.filter((other) => other !== warning)
          : [...now.ticked, warning],
      })),
    canConfirm: secondsLeft <= 0 && warnings.every((warning) => ticked.includes(warning)),
  };
}
