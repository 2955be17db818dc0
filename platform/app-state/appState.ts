import { type AppStateStatus, AppState as SystemAppState } from 'react-native';
import type { AppState, AppStatus } from './types';

const toStatus = (status: AppStateStatus): AppStatus =>
  status === 'active' || status === 'background' ? status : 'inactive';

/** The same on the phone and in the browser. */
export const appState: AppState = {
  current: () => toStatus(SystemAppState.currentState),
  subscribe: (listener) => {
    const subscription = SystemAppState.addEventListener('change', (status) =>
      listener(toStatus(status)),
    );
    return () => subscription.remove();
  },
};
