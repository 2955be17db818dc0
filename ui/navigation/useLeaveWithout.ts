import { useEffect } from 'react';
import { goBackOrHome } from './goBackOrHome';

/** A screen that was opened without what it is about goes back at once. */
export function useLeaveWithout(subject: unknown): void {
  const isMissing = !subject;
  useEffect(() => {
    if (isMissing) goBackOrHome();
  }, [isMissing]);
}
