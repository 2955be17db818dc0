import { Connection } from '@solana/web3.js';
import { getRpcUrl } from '@/config/deployment';
import { Network } from '@/config/network';
import { httpFetch } from '@/platform/http/http';

export type SolanaClient = Connection;

export function getSolanaRpcUrl(isMainnet = true): string {
  return getRpcUrl(isMainnet ? Network.SOLANA : Network.SOLANA_DEVNET);
}

export function createSolanaClient(isMainnet = true): SolanaClient {
  return new Connection(getSolanaRpcUrl(isMainnet), {
    commitment: 'confirmed',
    disableRetryOnRateLimit: true,
    fetch: (input, init) => httpFetch(String(input), init),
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
