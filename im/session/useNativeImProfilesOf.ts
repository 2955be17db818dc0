import { useEffect } from 'react';
import { useNativeImSceneFocus } from './sceneFocus';
import { useNativeImStateReader } from './useNativeIm';

const AT_ONCE = 100;
const SEPARATOR = '\0';

/**
 * Has the store learn who these people are, while the calling screen is in front. It holds some hundreds, and
 * forgets the others: who is asked for must not hang on who is missing there, or that never ends.
 */
export function useNativeImProfilesOf(userIds: readonly string[]): void {
  const readState = useNativeImStateReader();
  const isFocused = useNativeImSceneFocus();
  const wanted = [...new Set(userIds)].join(SEPARATOR);
  useEffect(() => {
    if (!isFocused || !wanted) return;
    const ids = wanted.split(SEPARATOR);
    for (let start = 0; start < ids.length; start += AT_ONCE) {
      void readState().hydrateProfiles(ids.slice(start, start + AT_ONCE));
    }
  }, [isFocused, wanted, readState]);
}
