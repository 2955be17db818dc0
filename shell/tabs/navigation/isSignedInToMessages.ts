import type { NativeImNavigationState } from '@/im/session/nativeImStore';

/** Whether the messaging identity of the selected wallet is there, with what it had stored. */
export function isSignedInToMessages(messaging: NativeImNavigationState): boolean {
  return (
    messaging.cacheHydrated &&
    messaging.walletIdentityStatus === 'ready' &&
    messaging.payload !== null
  );
}
