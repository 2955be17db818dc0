/*
 * Answers JSON-RPC calls for the EVM chain whose number stands in the path. The raw body is first
 * searched for addresses whose balance is asked, and these go along when the chain's node is
 * opened, before any call is answered. Each call then runs against that node, and an error it
 * throws becomes a JSON-RPC error inside a reply of status 200.
 */
import { answerMethod } from '../chain/answerMethod';
import type { EvmChains } from '../chain/EvmChains';
import type { NodeRequest } from '../chain/EvmNode';
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type Service, type StandinRequest } from '../http';

/** eth_getBalance, or the selector and padded address of a balance call, also within a batch. */
const BALANCE_QUESTION =
  /"eth_getBalance","params":\["0x([0-9a-f]{40})"|(?:70a08231|4d2301cc)0{24}([0-9a-f]{40})/gi;

/** JSON-RPC at /rpc/evm/<chain id>. */
export function createEvmNodes(chains: EvmChains, { nodes }: Conditions): Service {
  return async (request) => {
    // A path that doesn't match gives NaN and chain 0 gives 0; both are falsy and end in null.
    const chainId = Number(/^\/rpc\/evm\/(\d+)$/.exec(request.path)?.[1]);
    if (!chainId) return null;
    const node = await chains.openFor(chainId, addressesAskedAbout(request.body));
    return {
      status: 200,
      body: await answerRpc((...call) => answerMethod(node, nodes, ...call), request),
    };
  };
}

async function answerRpc(ask: NodeRequest, request: StandinRequest): Promise<unknown> {
  const message = parseJson(request.body);
  if (!Array.isArray(message)) return answerCall(ask, message);
  const answers = [];
  // One call at a time, so answers keep the batch's order and a later call sees what an earlier
  // one changed.
  for (const call of message) answers.push(await answerCall(ask, call));
  return answers;
}

async function answerCall(ask: NodeRequest, call: unknown): Promise<unknown> {
  if (!isRecord(call) || typeof call.method !== 'string') {
    return { jsonrpc: '2.0', id: null, error: { code: -32600, message: 'Invalid request' } };
  }
  const { id = null, method } = call;
  const params = Array.isArray(call.params) ? call.params : [];
  try {
    return { jsonrpc: '2.0', id, result: await ask(method, params) };
  } catch (error) {
    return { jsonrpc: '2.0', id, error: describeRpcError(error) };
  }
}

/**
 * Each match fills just one of the two groups, so the other is undefined. An address asked about
 * twice is listed twice.
 */
function addressesAskedAbout(body: string): `0x${string}`[] {
  return Array.from(
    body.matchAll(BALANCE_QUESTION),
    ([, coins, data]) => `0x${coins ?? data}` as const,
  );
}

function describeRpcError(error: unknown): unknown {
  if (!isRecord(error)) return { code: -32603, message: String(error) };
  // The fields are picked by name because an Error's own message is not enumerable and would be
  // lost in JSON.
  const { code = -32603, message, data } = error;
  return { code, message, data };
}
