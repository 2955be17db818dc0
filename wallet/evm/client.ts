import {
  type Chain,
  createPublicClient,
  type EIP1193RequestFn,
  http,
  type PublicClient,
  type Transport,
} from 'viem';
import type { Network } from '@/config/network';
import { httpFetch } from '@/platform/http/http';
import { getConfiguredEvmRpcUrl, getEvmChain } from './chain';
import { redactFromError } from './redactFromError';

export type EvmClient = PublicClient<Transport, Chain>;

interface EvmTransportOptions {
  /** The network's own node where left out. */
  url?: string;
  timeoutMs?: number;
  /** Requests of the same turn go out as one JSON-RPC batch. */
  batch?: boolean;
}

/** Nothing is asked twice: a request ends at its time-out, and callers know whether to repeat it. */
export function createEvmTransport(
  network: Network,
  { url, timeoutMs = 10_000, batch = false }: EvmTransportOptions = {},
): Transport {
  const connect = http(url ?? getConfiguredEvmRpcUrl(network), {
    batch,
    timeout: timeoutMs,
    retryCount: 0,
    fetchFn: (input, init) => httpFetch(String(input), init),
  });
  return (config) => {
    const transport = connect(config);
    return { ...transport, request: withoutSignedTransactions(transport.request) };
  };
}

export async function createEvmClient(
  network: Network,
  options: EvmTransportOptions = {},
): Promise<EvmClient> {
  return createPublicClient({
    chain: getEvmChain(network),
    transport: createEvmTransport(network, options),
    // A contract must not be able to make the phone fetch addresses of its choice.
    ccipRead: false,
  });
}

/** The library quotes what it sent in its errors, and callers log errors. */
function withoutSignedTransactions(request: EIP1193RequestFn): EIP1193RequestFn {
  const guarded = async (args: { method: string; params?: unknown }, options?: object) => {
    try {
      return await request(args as never, options);
    } catch (error) {
      if (args.method === 'eth_sendRawTransaction' && Array.isArray(args.params)) {
        redactFromError(error, String(args.params[0]));
      }
      throw error;
    }
  };
  return guarded as EIP1193RequestFn;
}
