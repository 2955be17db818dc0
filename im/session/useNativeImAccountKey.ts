import { useNativeImSelector } from './useNativeIm';

/** Changes with the session and its user, for pages that must begin anew then. */
export function useNativeImAccountKey(): string {
  return useNativeImSelector(
    ({ session, payload }) => `${session.generationRef.current}:${payload?.userId ?? ''}`,
  );
}
