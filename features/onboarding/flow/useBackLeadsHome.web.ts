import { useEffect } from 'react';
import { leaveOnboarding } from './leaveOnboarding';

/** A browser goes back without asking: the person is sent on from there. */
export function useBackLeadsHome(): void {
  useEffect(
    () => () => {
      // The router takes the page away while the browser tells of its step back.
      if (window.event?.type === 'popstate') setTimeout(leaveOnboarding);
    },
    [],
  );
}
