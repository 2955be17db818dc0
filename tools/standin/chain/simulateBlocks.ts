/*
 * Simulates by really mining the calls on the node and then reverting to a snapshot. `runAlone`
 * holds back other requests meanwhile, so nobody sees the passing state or loses a transaction to
 * the revert.
 */
import type { Hex } from 'viem';
import { isRecord } from '../http';
import type { EvmNode, NodeRequest } from './EvmNode';

type Receipt = { status: Hex; gasUsed: Hex; logs: unknown[] };

const GAS_LIMIT = '0xe4e1c0';

/** "eth_simulateV1": runs the calls one after the other, tells what came of them and takes them back. */
export function simulateBlocks(node: EvmNode, request: unknown): Promise<unknown> {
  const blocks = isRecord(request) ? listOf(request.blockStateCalls) : [];
  return node.runAlone(async (ask) => {
    const isMining = await ask('hardhat_getAutomine', []);
    const snapshot = await ask('evm_snapshot', []);
    try {
      // They would get into the first block, and the simulation is about the mined state.
      for (const { hash } of (await ask('eth_pendingTransactions', [])) as { hash: Hex }[]) {
        await ask('hardhat_dropTransaction', [hash]);
      }
      // `run` asks for the receipt right after sending, so each call must be mined at once. Three
      // calls thus make three blocks, and the answer carries the header of the last.
      await ask('evm_setAutomine', [true]);
      const answers = [];
      for (const block of blocks) {
        const calls = [];
        for (const call of listOf(block.calls)) calls.push(await run(ask, call));
        const mined = await ask('eth_getBlockByNumber', ['latest', false]);
        answers.push({ ...(mined as object), calls });
      }
      return answers;
    } finally {
      await ask('evm_revert', [snapshot]);
      await ask('evm_setAutomine', [isMining]);
    }
  });
}

async function run(ask: NodeRequest, { from, to, data, value }: Record<string, unknown>) {
  await ask('hardhat_impersonateAccount', [from]);
  // A gas price of zero is accepted only at a base fee of zero, and the setting holds for just one
  // block, so it is repeated for each call.
  await ask('hardhat_setNextBlockBaseFeePerGas', ['0x0']);
  const transaction = { from, to, data, value, gas: GAS_LIMIT, gasPrice: '0x0' };
  const hash = await ask('eth_sendTransaction', [transaction]);
  const receipt = (await ask('eth_getTransactionReceipt', [hash])) as Receipt;
  const { status, gasUsed, logs } = receipt;
  // The node is started not to throw on failed transactions, so a revert shows up as status 0 and
  // becomes an error entry while the later calls still run.
  const error = { code: 3, message: 'execution reverted', data: '0x' };
  return { status, gasUsed, logs, returnData: '0x', ...(Number(status) === 0 && { error }) };
}

function listOf(value: unknown): Record<string, unknown>[] {
  return Array.isArray(value) ? value.filter(isRecord) : [];
}
