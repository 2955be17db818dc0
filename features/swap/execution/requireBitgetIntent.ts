import {
  type Address,
  encodeFunctionData,
  erc20Abi,
  getAddress,
  type Hex,
  keccak256,
  stringToBytes,
} from 'viem';
import { networkToNetworkId } from '@/config/networkFamilies';
import { BSC_CHAIN_ID } from '@/wallet/cache/bscCoreMarket';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { ConfirmedSwapAction } from '../rules/runConfirmedSwap';
import type { BitgetSwapInstruction } from '../service/swapRecords';
import { bitgetCalldataHeader, requireRouter } from './bitgetRouter';
import type { SwapIntent } from './journalRecords';
import type { SwapScope } from './swapScope';

/** The intent of an instruction's step for the scope that is to sign it. */
export function checkedIntent(
  { address, network }: SwapScope,
  instruction: BitgetSwapInstruction,
  action: ConfirmedSwapAction,
): SwapIntent {
  return requireBitgetIntent(instruction, address, networkToNetworkId(network) ?? 0, action);
}

const WHOLE_BYTES = /^0x(?:[\da-f]{2})+$/i;

/**
 * The transaction of an instruction's step. The service's word is not taken for anything that moves
 * the user's tokens: the calldata itself must ask for the quoted trade, paid to this wallet.
 */
export function requireBitgetIntent(
  instruction: BitgetSwapInstruction,
  address: string,
  chainId: number,
  action: ConfirmedSwapAction,
): SwapIntent {
  const router = requireRouter();
  const { quote, preview, transaction } = instruction;
  if (chainId !== BSC_CHAIN_ID) throw new Error('SWAP_ROUTE_UNSUPPORTED');
  const data = requireQuotedTrade(instruction, address, router, chainId);

  const from = getAddress(address);
  const step =
    action === 'swap'
      ? { to: router, data, value: BigInt(transaction.value) }
      : { ...approveRouter(instruction, router), value: 0n };
  const { to, value } = step;
  const call = [chainId, from, to, step.data, value.toString()];
  return {
    chainId,
    from,
    ...step,
    action,
    expiresAt: Date.parse(preview.expiresAt),
    fingerprint: keccak256(stringToBytes(JSON.stringify([quote.id, action, ...call]))),
  };
}

function requireQuotedTrade(
  { quote, preview, transaction }: BitgetSwapInstruction,
  address: string,
  router: Address,
  chainId: number,
): Hex {
  if (!WHOLE_BYTES.test(transaction.data)) throw calldataInvalid();
  // In one letter case: the journal compares it with what was signed.
  const data = transaction.data.toLowerCase() as Hex;
  const call = bitgetCalldataHeader(data);
  const amount = BigInt(quote.amount);
  const isQuotedTrade =
    transaction.chainId === chainId &&
    isSameHex(transaction.from, address) &&
    isSameHex(transaction.to, router) &&
    BigInt(transaction.value) === (quote.srcToken.isNative ? amount : 0n) &&
    isSameHex(call.source, quote.srcToken.address) &&
    isSameHex(call.destination, quote.dstToken.address) &&
    isSameHex(call.recipient, address) &&
    call.amount === amount &&
    call.minimum >= BigInt(preview.minAmount);
  if (!isQuotedTrade) throw calldataInvalid();
  return data;
}

/** Exactly the amount of this swap: the router keeps no claim on the rest. */
function approveRouter({ quote }: BitgetSwapInstruction, router: Address) {
  const { address, isNative } = quote.srcToken;
  if (isNative) throw new Error('SWAP_APPROVAL_INVALID');
  const args = [router, BigInt(quote.amount)] as const;
  return {
    to: getAddress(address),
    data: encodeFunctionData({ abi: erc20Abi, functionName: 'approve', args }),
  };
}

function calldataInvalid(): Error {
  return new Error('SWAP_CALLDATA_INVALID');
}
