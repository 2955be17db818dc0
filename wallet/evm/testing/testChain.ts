/*
 * Starts an in-process Ethereum node for tests and offers two ways to talk to it. `request` calls
 * the provider directly and rejects when a call fails, while `handle` takes a JSON-RPC body and
 * turns failures into error replies, as a client expects over HTTP. Both reach the same provider,
 * so state set through one is seen through the other.
 */
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';

/** The first two accounts of the phrase "test test … junk". */
export const SENDER = {
  address: '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
  privateKey: '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
};
export const RECIPIENT = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';

interface JsonRpcRequest {
  id: number;
  method: string;
  params?: unknown[];
}

export interface TestChain {
  request(method: string, ...params: unknown[]): Promise<unknown>;
  /** Answers like the chain's node: the body of one request or of a batch. */
  handle(body: string): Promise<Response>;
}

/** A real EVM in this process, with one rich account. It mines every transaction at once. */
export async function startTestChain(network: Network): Promise<TestChain> {
  const {
    createHardhatNetworkProvider,
  } = require('hardhat/internal/hardhat-network/provider/provider');
  const { chainId } = NetworkConfigs[network];
  // The genesis balance of 10n ** 21n base units is 1000 coins at 18 decimals. A reverted
  // transaction still returns its hash, and the receipt tells the failure, whereas a reverted call
  // is an error.
  const provider = await createHardhatNetworkProvider(
    {
      chainId,
      networkId: chainId,
      hardfork: 'prague',
      chains: new Map(),
      blockGasLimit: 30_000_000,
      minGasPrice: 0n,
      initialBaseFeePerGas: 1_000_000_000,
      automine: true,
      intervalMining: 0,
      mempoolOrder: 'priority',
      genesisAccounts: [{ privateKey: SENDER.privateKey, balance: 10n ** 21n }],
      allowUnlimitedContractSize: false,
      allowBlocksWithSameTimestamp: true,
      throwOnTransactionFailures: false,
      throwOnCallFailures: true,
      enableTransientStorage: true,
      enableRip7212: false,
      coinbase: '0xc014ba5ec014ba5ec014ba5ec014ba5ec014ba5e',
    },
    { enabled: false },
  );

  async function answer({ id, method, params = [] }: JsonRpcRequest) {
    try {
      return { jsonrpc: '2.0', id, result: await provider.request({ method, params }) };
    } catch (error) {
      // An error without a code gets -32603, the internal error of JSON-RPC. Message and data are
      // passed on so that the client can read why a call reverted.
      const { code = -32603, message, data } = error as Error & { code?: number; data?: unknown };
      return { jsonrpc: '2.0', id, error: { code, message, data } };
    }
  }

  return {
    request: (method, ...params) => provider.request({ method, params }),
    handle: async (body) => {
      // `answer` catches its own errors, so one failing request doesn't reject a batch, and the
      // replies keep the order of the requests.
      const requests: JsonRpcRequest | JsonRpcRequest[] = JSON.parse(body);
      return Response.json(
        Array.isArray(requests) ? await Promise.all(requests.map(answer)) : await answer(requests),
      );
    },
  };
}
