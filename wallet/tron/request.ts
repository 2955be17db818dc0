/*
 * Posts JSON to a Tron node and turns whatever comes back into either a plain record or a thrown
 * error with a fixed code. `requestOnce` does one round trip and reports a 429 through its own
 * error class, by which `tronRequest` decides between waiting and giving up. Replies stay loosely
 * typed, so callers narrow the fields they need, for instance with `tronUint`.
 */
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isTron, networkToNetworkId } from '@/config/networkFamilies';
import { delay } from '@/platform/clock/delay';
import { httpFetch } from '@/platform/http/http';

export type TronObject = Record<string, unknown>;

const TIMEOUT_MS = 10_000;
const DEFAULT_RATE_LIMIT_WAIT_MS = 750;
const MIN_RATE_LIMIT_WAIT_MS = 500;
const MAX_RATE_LIMIT_WAIT_MS = 2_500;

export const BROADCAST_PATH = '/wallet/broadcasttransaction';

export class TronRpcRateLimit extends Error {
  constructor(readonly waitMs: number) {
    super('TRON_RPC_HTTP_429');
  }
}

/** Waits out a short rate limit once; a broadcast is never sent twice. */
export async function tronRequest(
  network: Network,
  path: string,
  body: object,
): Promise<TronObject> {
  try {
    return await requestOnce(network, path, body);
  } catch (error) {
    // A `Retry-After` of 2 gives 2,000 ms and is waited out; 3 gives 3,000 ms, above the limit, so
    // the caller gets the error with its `waitMs`.
    const retry =
      error instanceof TronRpcRateLimit &&
      path !== BROADCAST_PATH &&
      error.waitMs <= MAX_RATE_LIMIT_WAIT_MS;
    if (!retry) throw error;
    await delay(error.waitMs);
    // A second 429 is not caught here again and reaches the caller.
    return requestOnce(network, path, body);
  }
}

async function requestOnce(network: Network, path: string, body: object): Promise<TronObject> {
  if (!isTron(network)) throw new Error('TRON_NETWORK_INVALID');
  const response = await httpFetch(NetworkConfigs[network].rpcUrl + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
    body: JSON.stringify(body),
    signal: AbortSignal.timeout(TIMEOUT_MS),
  });
  if (response.status === 429) {
    throw new TronRpcRateLimit(parseRetryAfter(response.headers.get('Retry-After')));
  }
  if (!response.ok) throw new Error(`TRON_RPC_HTTP_${response.status}`);
  const reply = tronObject(await response.json());
  // The key alone counts, so `{ error: null }` is refused too.
  if ('Error' in reply || 'error' in reply) throw new Error('TRON_RPC_ERROR');
  return reply;
}

function parseRetryAfter(header: string | null): number {
  // The header may also hold an HTTP date, which is treated like a missing one.
  if (!header || !/^\d+$/.test(header)) return DEFAULT_RATE_LIMIT_WAIT_MS;
  // A header of 0 would mean a retry at once; it becomes 500 ms.
  return Math.max(Number(header) * 1000, MIN_RATE_LIMIT_WAIT_MS);
}

export function tronObject(value: unknown): TronObject {
  if (!isRecord(value)) throw new Error('TRON_RPC_INVALID');
  return value;
}

export function tronUint(value: unknown): bigint {
  // Beyond 2^53 - 1 a JSON number may already have lost digits, so larger values must come as
  // decimal strings.
  if (typeof value === 'number' && Number.isSafeInteger(value) && value >= 0) return BigInt(value);
  if (typeof value === 'string' && /^\d+$/.test(value)) return BigInt(value);
  throw new Error('TRON_RPC_INVALID_INTEGER');
}

/** Money must not leave for a node that answers for another chain. */
export async function verifyTronNetwork(network: Network): Promise<void> {
  const request = { jsonrpc: '2.0', id: 1, method: 'eth_chainId', params: [] };
  const { result } = await tronRequest(network, '/jsonrpc', request);
  const isHex = typeof result === 'string' && /^0x[0-9a-f]+$/i.test(result);
  if (!isHex || Number(result) !== networkToNetworkId(network)) {
    throw new Error('TRON_RPC_WRONG_NETWORK');
  }
}
