import type { Network } from '@/config/network';
import { tronAddressToHex } from './address';
import { type TronObject, tronObject, tronRequest, tronUint } from './request';
import { type TronTransfer, tronTransferParameter } from './transaction';

interface ContractCall {
  network: Network;
  owner: string;
  contract: string;
  selector: string;
  parameter?: string;
}

interface ContractCallResult {
  /** What the contract returned, "0x" for nothing. */
  value: `0x${string}`;
  /** As the node sent it. */
  energy: unknown;
}

const REVERTED = 'TRON execution reverted';

/** Runs a contract function on the node without a transaction. */
export async function constantCall(call: ContractCall): Promise<ContractCallResult> {
  const reply = await tronRequest(call.network, '/wallet/triggerconstantcontract', {
    owner_address: tronAddressToHex(call.owner),
    contract_address: tronAddressToHex(call.contract),
    function_selector: call.selector,
    parameter: call.parameter ?? '',
    visible: false,
  });
  if (tronObject(reply.result).result !== true || hasReverted(reply)) throw new Error(REVERTED);
  return { value: parseConstantResult(reply.constant_result), energy: reply.energy_used };
}

/** A node that could run the call reports a success; how the call ended stands further down. */
function hasReverted(reply: TronObject): boolean {
  const { ret } = tronObject(reply.transaction ?? {});
  return Array.isArray(ret) && tronObject(ret[0] ?? {}).ret === 'FAILED';
}

function parseConstantResult(result: unknown): `0x${string}` {
  if (result === undefined) return '0x';
  if (!Array.isArray(result) || result.length > 1) throw new Error('TRON_RPC_INVALID_RESULT');
  const text: unknown = result.length === 0 ? '' : result[0];
  if (typeof text !== 'string' || !/^(?:[0-9a-f]{2})*$/i.test(text)) {
    throw new Error('TRON_RPC_INVALID_RESULT');
  }
  return `0x${text}`;
}

/**
 * The energy that a token transfer would take. What the contract returns is no sign: USDT returns
 * false from a transfer that succeeds.
 */
export async function simulateTrc20Transfer(
  transfer: TronTransfer & { contractAddress: string },
): Promise<bigint> {
  const { energy } = await constantCall({
    network: transfer.network,
    owner: transfer.fromAddress,
    contract: transfer.contractAddress,
    selector: 'transfer(address,uint256)',
    parameter: tronTransferParameter(transfer.toAddress, transfer.amount),
  });
  const used = tronUint(energy);
  if (used === 0n) throw new Error('TRON_ENERGY_ESTIMATE_INVALID');
  return used;
}
