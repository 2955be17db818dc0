import { type AppStateStatus, AppState as SystemAppState } from 'react-native';
import { overlookOwnPrompts } from './overlookOwnPrompts';
import type { AppState, AppStatus } from './types';

const toStatus = (status: AppStateStatus): AppStatus =>
  status === 'active' || status === 'background' ? status : 'inactive';

/** What the system says, for what hides or reveals secrets and for the app lock. */
export const trueAppState: AppState = {
  current: () => toStatus(SystemAppState.currentState),
  subscribe: (listener) => {
    const subscription = SystemAppState.addEventListener('change', (status) =>
      listener(toStatus(status)),
    );
    return () => subscription.remove();
  },
};

/** For everything else: the app's own fingerprint prompts end nothing. */
export const { appState, duringOwnPrompt } = overlookOwnPrompts(trueAppState);
