import { useEffect } from 'react';
import { useWalletOnboardingCreationStore } from '../creationStore';

let openPages = 0;

/** For every page of an import: once none is open any more, the phrase or key is forgotten. */
export function useImportFlowPage(): void {
  useEffect(() => {
    openPages += 1;
    return () => {
      openPages -= 1;
      // The next page may be taking this one's place.
      queueMicrotask(() => {
        if (openPages === 0) useWalletOnboardingCreationStore.getState().forgetSecrets();
      });
    };
  }, []);
}
