import { appState } from '@/platform/app-state/appState';

export interface ScreenPresence {
  setFocused: (isFocused: boolean) => void;
  /** Throws unless the user has the screen in front. */
  requireAvailable: () => void;
}

export function createScreenPresence(): ScreenPresence {
  let isFocused = true;
  return {
    setFocused: (next) => {
      isFocused = next;
    },
    requireAvailable: () => {
      if (!isFocused || appState.current() !== 'active') throw new Error('SWAP_SCOPE_CHANGED');
    },
  };
}
