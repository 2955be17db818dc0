import { type Address, type Hex, parseAbi, serializeTransaction } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient } from './client';
import { gasLimitWithHeadroom } from './gasLimit';
import { isOpStackNetwork } from './network';

const GAS_PRICE_ORACLE = '0x420000000000000000000000000000000000000F';
const ORACLE_ABI = parseAbi(['function getL1Fee(bytes) view returns (uint256)']);

/** The fee depends on the size of these fields, hardly on their values. */
const USUAL_FIELDS = {
  type: 'eip1559',
  nonce: 0xffff,
  maxFeePerGas: 0xffff_ffffn,
  maxPriorityFeePerGas: 0xff_ffffn,
} as const;

export interface EvmFeeCall {
  network: Network;
  account: string;
  to?: Address;
  value?: bigint;
  data?: Hex;
  gas: bigint;
  /** Set when `gas` already is the limit that will be signed. */
  gasLimitIsFinal?: boolean;
}

/** What a transaction owes in wei beyond gas × price. */
export async function estimateEvmAdditionalFee(call: EvmFeeCall): Promise<bigint> {
  const { network, to, value, data, gas, gasLimitIsFinal = false } = call;
  if (!isOpStackNetwork(network)) return 0n;
  const client = await createEvmClient(network);
  const transaction = serializeTransaction({
    ...USUAL_FIELDS,
    chainId: client.chain.id,
    gas: gasLimitIsFinal ? gas : gasLimitWithHeadroom(gas),
    to,
    value,
    data,
  });
  return client.readContract({
    address: GAS_PRICE_ORACLE,
    abi: ORACLE_ABI,
    functionName: 'getL1Fee',
    args: [transaction],
  });
}
