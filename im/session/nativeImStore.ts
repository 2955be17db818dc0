import { createContext } from 'react';
import { createSignal } from '@/platform/signal/createSignal';
import type { NativeImState } from './nativeImState';

/** What every messaging screen reads. */
export interface NativeImStore {
  getSnapshot(): NativeImState;
  subscribe(listener: () => void): () => void;
  /** Tells the listeners at once; the record that stands already tells nobody. */
  publish(state: NativeImState): void;
}

/** What the tabs show of messaging. */
export type NativeImNavigationState = Pick<
  NativeImState,
  'unreadSummary' | 'cacheHydrated' | 'walletIdentityStatus' | 'payload'
>;

/** Each is null outside the provider. */
export const NativeImContext = createContext<NativeImStore | null>(null);
export const NativeImNavigationContext = createContext<NativeImNavigationState | null>(null);
export const SocialIdentityAccessContext = createContext<(() => Promise<string>) | null>(null);

export function createNativeImStore(first: NativeImState): NativeImStore {
  const changes = createSignal();
  let state = first;
  return {
    getSnapshot: () => state,
    subscribe: changes.subscribe,
    publish: (next) => {
      if (next === state) return;
      state = next;
      changes.emit();
    },
  };
}
