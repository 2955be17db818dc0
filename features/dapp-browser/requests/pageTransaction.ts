/*
 * Turns the untyped parameters of a page's transaction request into a PageTransaction, or throws
 * an error that the page can read. Sender, chain and kind are checked first, then recipient, data,
 * value, gas and prices are read one after another, so the first failure decides which error the
 * page gets. Nothing is kept between calls and no node is asked. What the page leaves open, such
 * as gas or prices, stays undefined for the caller to fill in.
 */
import { type Address, type Hex, size } from 'viem';
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import type { EvmGasPrices } from '@/wallet/evm/gasPrices';
import { readRequestedGas } from '../rules/dappGasEstimate';
import { type DappTransaction, readCallData, toAddress, toHexData } from '../rules/dappRequest';
import { parseDappRpcQuantity } from '../rules/parseDappRpcQuantity';
import { accountMismatch, invalidParams } from './pageErrors';

export interface PageTransaction {
  /** Left out where a contract is created. */
  to?: Address;
  /**
   * In wei; 0n where the page names no value.
   */
  value: bigint;
  /**
   * Undefined rather than '0x' where the page sends no data.
   */
  data?: Hex;
  /** The limit to sign with. */
  gas?: bigint;
  /**
   * At most one of gasPrice and maxFeePerGas is set; both may be undefined.
   */
  prices: EvmGasPrices;
}

interface Signer {
  address: string;
  network: Network;
}

/**
 * The numbers by which Ethereum tells transaction kinds apart; 0 is the legacy kind.
 */
const ACCESS_LISTS = 1n;
const FEE_MARKET = 2n;

/**
 * Refuses whatever could be read in two ways: the confirmation must show what is signed. The page's
 * nonce is never used, and an access list, which changes only how much gas is spent, is left out.
 */
export function readPageTransaction(
  [transaction]: readonly unknown[],
  { address, network }: Signer,
): PageTransaction {
  if (!isRecord(transaction)) throw invalidParams('A transaction is required');
  const { from, chainId, to } = transaction;
  if (from != null && String(from).toLowerCase() !== address.toLowerCase()) throw accountMismatch();
  // Compared as numbers, so '0x38' fits a network whose id is 56. A page may leave the chain out.
  if (chainId != null && Number(parseDappRpcQuantity(chainId)) !== networkToNetworkId(network)) {
    throw invalidParams('The transaction is for another chain');
  }
  requireKnownKind(transaction);

  const recipient = toAddress(to);
  if (to != null && !recipient) throw invalidParams('The recipient is no address');
  const data = readData(transaction);
  // Without a recipient the transaction creates a contract, and that takes code in the data.
  if (!recipient && !data) throw invalidParams('A recipient is required');
  return {
    to: recipient,
    data,
    value: readValue(transaction),
    gas: readRequestedGas(transaction),
    prices: readPrices(transaction),
  };
}

/** Other kinds carry more than a payment or a call: they can hand the whole account over. */
function requireKnownKind({ type, authorizationList, blobs }: DappTransaction): void {
  // A missing type counts as 2. '0x4' becomes 4n and is refused, as is a type that parses to
  // undefined.
  const kind = type == null ? FEE_MARKET : parseDappRpcQuantity(type);
  const isKnown = kind === 0n || kind === ACCESS_LISTS || kind === FEE_MARKET;
  if (!isKnown || authorizationList != null || blobs != null) {
    throw invalidParams('This kind of transaction is not supported');
  }
}

function readData(transaction: DappTransaction): Hex | undefined {
  const { data, input } = transaction;
  // '0x' beside '0xa9059cbb' is a conflict too: an empty field doesn't give way to the other one.
  if (data != null && input != null && data !== input) {
    throw invalidParams('The transaction has two different sets of data');
  }
  const sent = readCallData(transaction);
  if (!sent || sent === '0x') return undefined;
  const hex = toHexData(sent);
  // viem's size rounds half a byte up. '0xabc' counts as 2 bytes, which calls for 6 characters,
  // but has 5, so it is refused; '0xa9059cbb' has 4 bytes and the 10 characters they need.
  if (!hex || hex.length !== 2 + 2 * size(hex)) throw invalidParams('The data is not hexadecimal');
  return hex;
}

function readValue({ value }: DappTransaction): bigint {
  // Only a missing or empty value means zero. One that can't be parsed is refused below instead of
  // becoming a payment of nothing.
  const amount = value == null || value === '' ? 0n : parseDappRpcQuantity(value);
  if (amount === undefined) throw invalidParams('The value is no amount');
  return amount;
}

function readPrices(transaction: DappTransaction): EvmGasPrices {
  const gasPrice = parseDappRpcQuantity(transaction.gasPrice);
  const maxFeePerGas = parseDappRpcQuantity(transaction.maxFeePerGas);
  if (gasPrice !== undefined && maxFeePerGas !== undefined) {
    throw invalidParams('The transaction has two kinds of gas prices');
  }
  const maxPriorityFeePerGas = parseDappRpcQuantity(transaction.maxPriorityFeePerGas);
  // A missing priority fee counts as 0 here but is returned as undefined. Without a maximum there
  // is nothing to compare it with yet.
  if (maxFeePerGas !== undefined && (maxPriorityFeePerGas ?? 0n) > maxFeePerGas) {
    throw invalidParams('The priority fee is above the maximum fee');
  }
  return { gasPrice, maxFeePerGas, maxPriorityFeePerGas };
}
