import { Connection } from '@solana/web3.js';
import { getRpcUrl } from '@/config/chainAddresses';
import { Network } from '@/config/network';
import { httpFetch } from '@/platform/http/http';

export type SolanaClient = Connection;

const REQUEST_TIMEOUT_MS = 10_000;

export function getSolanaRpcUrl(isMainnet = true): string {
  return getRpcUrl(isMainnet ? Network.SOLANA : Network.SOLANA_DEVNET);
}

export function createSolanaClient(isMainnet = true): SolanaClient {
  return new Connection(getSolanaRpcUrl(isMainnet), {
    commitment: 'confirmed',
    disableRetryOnRateLimit: true,
    // The library itself would wait for a silent node for ever.
    fetch: (input, init) =>
      httpFetch(String(input), { ...init, signal: AbortSignal.timeout(REQUEST_TIMEOUT_MS) }),
  });
}

/** Its subscriptions go to the same host by WebSocket. */
export function createSolWssClient(isMainnet = true): SolanaClient {
  const url = getSolanaRpcUrl(isMainnet);
  return new Connection(url, {
    commitment: 'confirmed',
    wsEndpoint: url.replace(/^http/, 'ws'),
  });
}
