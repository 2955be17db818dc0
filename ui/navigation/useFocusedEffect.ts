import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

/**
 * Runs an effect while its screen is in front, and anew when `key` changes. For that, `useFocusEffect`
 * with a `useCallback` is no use: the compiler drops every dependency that the function doesn't read.
 */
export function useFocusedEffect(effect: () => (() => void) | undefined, key: string): void {
  const isFocused = useIsFocused();
  const run = useEffectEvent(effect);
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => (isFocused ? run() : undefined), [isFocused, key]);
}
