import { appState } from '@/platform/app-state/appState';

export interface ScreenPresence {
  setFocused: (isFocused: boolean) => void;
  /** Whether the user has the screen in front. */
  isInFront: () => boolean;
  /** Throws where it isn't. */
  requireAvailable: () => void;
}

export function createScreenPresence(): ScreenPresence {
  let isFocused = true;
  const isInFront = () => isFocused && appState.current() === 'active';
  return {
    isInFront,
    setFocused: (next) => {
      isFocused = next;
    },
    requireAvailable: () => {
      if (!isInFront()) throw new Error('SWAP_SCOPE_CHANGED');
    },
  };
}
