import { useEffect } from 'react';
import type { NativeImState } from '@/im/session/nativeImState';
import type { NativeImSessionRefs } from '@/im/session/sessionCapture';
import { followIncomingCallIdentity } from './followIncomingCallIdentity';

/** The system's screen shows calls for the signed-in user, once the wallet is known to be theirs. */
export function useNativeImIncomingCallIdentity(
  userId: string | undefined,
  { payloadRef }: NativeImSessionRefs,
  identityStatus: NativeImState['walletIdentityStatus'],
): void {
  useEffect(
    () =>
      followIncomingCallIdentity(() => {
        const isOwn = identityStatus !== 'ownership-required';
        return isOwn && userId && payloadRef.current?.userId === userId ? userId : null;
      }),
    [userId, payloadRef, identityStatus],
  );
}
