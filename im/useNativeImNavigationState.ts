interface UnreadSummary {
  total: number;
  /** There may be more than `total`. */
  totalUnknown: boolean;
  chat: number;
  chatUnknown: boolean;
  contacts: number;
  live: number;
}

export interface NativeImNavigationState {
  unreadSummary: UnreadSummary;
  /** What messaging had stored has been read. */
  cacheHydrated: boolean;
  walletIdentityStatus: 'none' | 'ready';
  /** The messaging identity that is signed in. */
  payload?: object;
}

const NOBODY: NativeImNavigationState = {
  unreadSummary: {
    total: 0,
    totalUnknown: false,
    chat: 0,
    chatUnknown: false,
    contacts: 0,
    live: 0,
  },
  cacheHydrated: false,
  walletIdentityStatus: 'none',
};

/** Messaging has no runtime yet, so nobody is signed in. */
export function useNativeImNavigationState(): NativeImNavigationState {
  return NOBODY;
}
