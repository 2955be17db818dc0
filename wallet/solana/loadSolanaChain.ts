import type { solanaChain } from './solanaChain';

export type SolanaChain = typeof solanaChain;

let loading: Promise<SolanaChain> | undefined;

/** Loads the chain's client on the first call; nothing of it costs time before. */
export function loadSolanaChain(): Promise<SolanaChain> {
  loading ??= load().catch((error) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

async function load(): Promise<SolanaChain> {
  if (typeof globalThis.Buffer === 'undefined') {
    // The library takes Node's Buffer for granted.
    globalThis.Buffer = (await import('buffer')).Buffer;
  }
  return (await import('./solanaChain')).solanaChain;
}
