import { appState } from '@/platform/app-state/appState';

export interface ScreenPresence {
  setFocused: (isFocused: boolean) => void;
  /** Whether the user has the screen in front. */
  isInFront: () => boolean;
  /** Throws where it isn't. */
  requireAvailable: () => void;
}

const focusedPages = new Set<ScreenPresence>();

/** The page that the user sees, or comes back to, follows its swap itself, and tells how it ended. */
export function isSwapPageOpen(): boolean {
  return focusedPages.size > 0;
}

export function createScreenPresence(): ScreenPresence {
  let isFocused = true;
  const isInFront = () => isFocused && appState.current() === 'active';
  const presence: ScreenPresence = {
    isInFront,
    setFocused: (next) => {
      isFocused = next;
      if (next) focusedPages.add(presence);
      else focusedPages.delete(presence);
    },
    requireAvailable: () => {
      if (!isInFront()) throw new Error('SWAP_SCOPE_CHANGED');
    },
  };
  return presence;
}
