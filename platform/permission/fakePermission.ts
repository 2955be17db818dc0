import type { Permission, PermissionState } from './types';

export interface FakePermission extends Permission {
  /** What the system holds now, and what the user answers when asked. */
  set(state: Partial<PermissionState>, answer?: PermissionState['status']): void;
}

/** For tests: undetermined at first, granted when asked. */
export function createFakePermission(): FakePermission {
  let state: PermissionState = { status: 'undetermined', canAskAgain: true };
  let answer: PermissionState['status'] = 'granted';
  return {
    read: async () => state,
    request: async () => {
      if (state.status !== 'granted' && state.canAskAgain) state = { ...state, status: answer };
      return state;
    },
    set: (changes, nextAnswer = 'granted') => {
      state = { ...state, ...changes };
      answer = nextAnswer;
    },
  };
}
