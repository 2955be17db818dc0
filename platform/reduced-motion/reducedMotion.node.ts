/*
 * Stands in for the system's setting: tests choose the answer and tell listeners of a change, two
 * things that don't affect each other.
 */
import type { ReducedMotion } from './types';

/**
 * A function, so that a test can also delay the answer or let it fail.
 */
let answer: () => Promise<boolean> = async () => false;
const listeners = new Set<(enabled: boolean) => void>();

export const reducedMotion: ReducedMotion = {
  isEnabled: () => answer(),
  onChange: (listener) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

export function answerReducedMotion(next: () => Promise<boolean>): void {
  answer = next;
}

export function changeReducedMotion(enabled: boolean): void {
  for (const listener of listeners) listener(enabled);
}
