import { useEffect, useState } from 'react';
import { runAt } from '@/platform/clock/runAt';

/** Draws its component anew once, when the moment comes. It has come for good, wherever the clock goes. */
export function useHasPassed(moment: number | null): boolean {
  const [passed, setPassed] = useState<number | null>(null);
  useEffect(() => (moment === null ? undefined : runAt(moment, () => setPassed(moment))), [moment]);
  return moment !== null && passed === moment;
}
