import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { lookAgain } from '@/platform/app-state/lookAgain';

/** Repeats `look` by `lookAgain` while its screen is in front and there is something to learn. */
export function useLookAgain(isOpen: boolean, look: () => Promise<unknown>): void {
  const isFocused = useIsFocused();
  const run = useEffectEvent(look);
  useEffect(() => (isFocused && isOpen ? lookAgain(() => run()) : undefined), [isFocused, isOpen]);
}
