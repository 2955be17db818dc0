import { useIsFocused } from 'expo-router';
import { createContext, use, useEffect, useEffectEvent } from 'react';

/** What a chat surface tells the chat that it draws; null everywhere else. */
export const NativeImSceneActivityContext = createContext<{
  readonly selected: boolean;
  readonly visible: boolean;
} | null>(null);

/** Whether the messaging screen that calls it is the one in front. Whether the app is, `appState` tells. */
export function useNativeImSceneFocus(): boolean {
  const isRouteFocused = useIsFocused();
  return use(NativeImSceneActivityContext)?.selected ?? isRouteFocused;
}

/** Runs each time the calling screen comes to the front. */
export function useNativeImSceneFocusEffect(callback: () => void): void {
  const isFocused = useNativeImSceneFocus();
  const run = useEffectEvent(callback);
  useEffect(() => {
    if (isFocused) run();
  }, [isFocused]);
}
