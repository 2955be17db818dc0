import { appState, trueAppState } from './appState';

/**
 * Whether the person sees the app. One of its own fingerprint prompts may have put it aside: then
 * it comes back within moments, or it has been left.
 */
export function waitForFront(): Promise<boolean> {
  if (trueAppState.current() === 'active') return Promise.resolve(true);
  if (appState.current() !== 'active') return Promise.resolve(false);
  return new Promise((resolve) => {
    const settle = (isInFront: boolean) => {
      endReturn();
      endDeparture();
      resolve(isInFront);
    };
    const endReturn = trueAppState.subscribe((status) => {
      if (status === 'active') settle(true);
    });
    const endDeparture = appState.subscribe((status) => {
      if (status !== 'active') settle(false);
    });
  });
}
