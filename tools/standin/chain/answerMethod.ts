/*
 * Decides for each JSON-RPC method whether the node answers it directly or the conditions change
 * the answer. Cases that `break` or fall out of the switch reach the plain `node.request` at its
 * end. Refusals reject with a bare `code` and `message` object, the shape of a JSON-RPC error.
 */
import { type Hex, parseTransaction, recoverTransactionAddress } from 'viem';
import type { NodeConditions } from '../conditions';
import { isRecord } from '../http';
import type { EvmNode } from './EvmNode';
import { simulateBlocks } from './simulateBlocks';

/** What real nodes answer, where the one in this process knows no such method or manners. */
export function answerMethod(
  node: EvmNode,
  conditions: NodeConditions,
  method: string,
  params: unknown[],
): Promise<unknown> {
  switch (method) {
    case 'txpool_contentFrom':
      if (conditions.showPool) return listPool(node, String(params[0]));
      return refuse(-32601, `the method ${method} does not exist`);
    case 'eth_simulateV1':
      if (conditions.simulate) return simulateBlocks(node, params[0]);
      return refuse(-32601, `the method ${method} does not exist`);
    case 'eth_getTransactionByHash':
    case 'eth_getTransactionReceipt':
      return recall(node, conditions, method, params);
    case 'eth_getTransactionCount':
      // Replaces the block the caller named with 'latest', so transactions still waiting are not
      // counted.
      if (!conditions.countPool) return node.request(method, [params[0], 'latest']);
      break;
    case 'eth_sendRawTransaction':
      if (!conditions.takeReplacements) return sendFirstOnly(node, params);
  }
  return node.request(method, params);
}

function refuse(code: number, message: string): Promise<never> {
  return Promise.reject({ code, message });
}

async function listPool(node: EvmNode, address: string) {
  const waiting = await listWaiting(node, address);
  return {
    pending: Object.fromEntries(waiting.map((item) => [Number(item.nonce), item])),
    queued: {},
  };
}

async function recall(
  node: EvmNode,
  { knowPool }: NodeConditions,
  method: string,
  params: unknown[],
): Promise<unknown> {
  const found = await node.request(method, params);
  // A string for a mined transaction and null for a waiting one or for no result at all. With
  // `forgottenBlock` at 7, block `0x7` is answered with null and `0x8` is still found; the
  // starting value of -1 hides nothing.
  const block = isRecord(found) ? found.blockNumber : null;
  if (block === null && !knowPool) return null;
  return typeof block === 'string' && BigInt(block) <= node.forgottenBlock ? null : found;
}

async function sendFirstOnly(node: EvmNode, params: unknown[]): Promise<unknown> {
  const serialized = params[0] as Parameters<
    typeof recoverTransactionAddress
  >[0]['serializedTransaction'];
  const sender = await recoverTransactionAddress({ serializedTransaction: serialized });
  // A nonce of zero is encoded as empty and may be missing after parsing. The default lets it
  // match a waiting `0x0`.
  const { nonce = 0 } = parseTransaction(serialized);
  const waiting = await listWaiting(node, sender);
  // One waiting transaction with the same sender and nonce is enough to refuse, however much more
  // the new one pays.
  if (waiting.some((item) => Number(item.nonce) === nonce)) {
    return refuse(-32000, 'replacement transaction underpriced');
  }
  return node.request('eth_sendRawTransaction', params);
}

async function listWaiting(node: EvmNode, address: string) {
  const pool = (await node.request('eth_pendingTransactions', [])) as { from: Hex; nonce: Hex }[];
  return pool.filter(({ from }) => from.toLowerCase() === address.toLowerCase());
}
