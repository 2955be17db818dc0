import { appState } from '@/platform/app-state/appState';
import { toNativeImActivationGate } from './activation';
import type { NativeImStore } from './nativeImStore';

const WAITS_MS = [30_000, 60_000, 120_000];

/**
 * Tries again by itself while messaging fails and the user has the app in front: after ever longer waits,
 * and whenever they come back. Gives the function that ends it.
 */
export function keepReconnecting(
  store: NativeImStore,
  isUserAsked: () => boolean,
  connect: () => void,
): () => void {
  let connection = store.getSnapshot().connection;
  let tries = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function plan(): void {
    clearTimeout(timer);
    if (connection !== 'error' || appState.current() !== 'active') return;
    timer = setTimeout(tryAgain, WAITS_MS[Math.min(tries, WAITS_MS.length - 1)]);
  }

  function tryAgain(): void {
    tries += 1;
    const isKeptOut = toNativeImActivationGate(store.getSnapshot().socialActivation) !== null;
    if (!isKeptOut && !isUserAsked()) connect();
    plan();
  }

  const unsubscribes = [
    store.subscribe(() => {
      const next = store.getSnapshot().connection;
      if (next === connection) return;
      connection = next;
      if (next === 'connected') tries = 0;
      plan();
    }),
    appState.subscribe((status) => {
      if (status === 'active' && connection === 'error') tryAgain();
      else plan();
    }),
  ];
  plan();
  return () => {
    clearTimeout(timer);
    for (const unsubscribe of unsubscribes) unsubscribe();
  };
}
