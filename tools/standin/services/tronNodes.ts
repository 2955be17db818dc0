/*
 * Hands requests under `/rpc/tron/` to one node in memory per network, started at the first
 * request with its token in place. Other paths and networks without a token get null. With gifts
 * on, the first account query for an address funds it before the node answers.
 */
import { Network, NetworkId } from '@/config/network';
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type Service } from '../http';
import { createTronNode } from './tron/createTronNode';

const USDT: Readonly<Record<string, string>> = {
  [Network.TRON]: 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t',
  [Network.TRON_NILE]: 'TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf',
};
const CHAIN_IDS: Readonly<Record<string, number>> = NetworkId;
const GIFT_OF_COINS = 2_400_000_000n;
const GIFT_OF_TOKENS = 860_000_000n;

/** Tron nodes at /rpc/tron/<network>; whoever asks for an account finds test coins there. */
export function createTronNodes(conditions: Conditions): Service {
  const nodes = new Map<string, ReturnType<typeof createTronNode>>();
  const given = new Set<string>();

  function start(network: string, token: string) {
    const node = createTronNode({ chainId: CHAIN_IDS[network] ?? 0 });
    node.addToken(token, { name: 'Tether USD', symbol: 'USDT', decimals: 6, returns: false });
    nodes.set(network, node);
    return node;
  }

  return async ({ method, path, query, body }) => {
    // `/rpc/tron/abc/wallet/getaccount` splits into `abc` and `/wallet/getaccount`. A path that
    // does not match leaves `network` empty, which has no token.
    const [, network = '', rest = ''] = /^\/rpc\/tron\/(\w+)(\/.*)$/.exec(path) ?? [];
    const token = USDT[network];
    if (!token) return null;
    const node = nodes.get(network) ?? start(network, token);

    const question = parseJson(body);
    const address = isRecord(question) ? String(question.address ?? '') : '';
    if (conditions.gifts && rest === '/wallet/getaccount' && !given.has(network + address)) {
      given.add(network + address);
      node.fund(address, GIFT_OF_COINS);
      node.fundToken(token, address, GIFT_OF_TOKENS);
    }
    // The node reads the hold from its own faults, so it is copied at each request. Once it is
    // null again, this same request can bring the waiting transactions into a block.
    node.faults.miningHeldSince = conditions.miningHeldSince;
    return node.handle({ method, path: rest, query, body });
  };
}
