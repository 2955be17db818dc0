import type { SubscribeIncomingLinks } from './types';

const listeners = new Set<(url: string) => void>();

export const subscribeIncomingLinks: SubscribeIncomingLinks = (listener) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** Another app opens a link of this one. */
export function receiveLink(url: string): void {
  for (const listener of [...listeners]) listener(url);
}
