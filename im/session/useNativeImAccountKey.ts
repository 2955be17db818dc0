import { nativeImPresenceScope } from './caches/presence';
import { useNativeImSelector } from './useNativeIm';

/** Changes with the session and its user, for pages that must begin anew then. Also names who is online there. */
export function useNativeImAccountKey(): string {
  return useNativeImSelector(({ session, payload }) =>
    nativeImPresenceScope(session.generationRef.current, payload?.userId),
  );
}
