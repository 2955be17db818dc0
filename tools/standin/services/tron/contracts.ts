/*
 * Answers calls to a token contract and builds the log of a transfer, all as hexadecimal digits in
 * the ABI's 32-byte words. Reading and trying out a transfer go through one function that leaves
 * the ledger as it is; the money is moved elsewhere, and the trace is made from the same addresses
 * and amount. Addresses have the prefix 41 inside the program but lose it in words and logs.
 */
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { Ledger, Token } from './ledger';

interface CallResult {
  /** Hexadecimal digits; nothing for a call that the contract refused. */
  returned?: string;
  energy: number;
}

/**
 * A flat figure for each read, and also for a transfer that the token refuses.
 */
const READ_ENERGY = 600;
/** The hash of "Transfer(address,address,uint256)". */
const TRANSFER_EVENT = 'ddf252ad1be2c89b69c2b068fc378daa952ba7f163c4a11628f55a4df523b3ef';

/** Runs a token's function without changing anything. */
export function callToken(
  ledger: Ledger,
  call: { owner: string; contract: string; selector: string; parameter: string },
): CallResult {
  const token = ledger.tokens.get(call.contract);
  if (!token) return { energy: 0 };
  const read = (returned: string) => ({ returned, energy: READ_ENERGY });
  switch (call.selector) {
    case 'name()':
      return read(text(token.name));
    case 'symbol()':
      return read(text(token.symbol));
    case 'decimals()':
      return read(word(BigInt(token.decimals)));
    case 'balanceOf(address)':
      return read(word(token.balances.get(addressArgument(call.parameter)) ?? 0n));
    case 'transfer(address,uint256)': {
      const { to, amount } = readTransferArguments(call.parameter);
      // The same calculation that sets the price of a real transfer, so an estimate matches the
      // later cost while the ledger stays the same.
      const energy = ledger.transferEnergy(call.contract, call.owner, to, amount);
      if (energy === undefined) return { energy: READ_ENERGY };
      return { returned: transferAnswer(token), energy };
    }
    default:
      return { energy: 0 };
  }
}

/** What a moved token leaves in the receipt. */
export interface TransferTraces {
  returned: string;
  log: [{ address: string; topics: string[]; data: string }];
}

export function traceTransfer(
  ledger: Ledger,
  transfer: { contract: string; from: string; to: string; amount: bigint },
): TransferTraces {
  const { contract, from, to, amount } = transfer;
  const topics = [TRANSFER_EVENT, addressWord(from), addressWord(to)];
  return {
    returned: transferAnswer(ledger.tokens.get(contract)),
    log: [{ address: contract.slice(2), topics, data: word(amount) }],
  };
}

/**
 * A token whose returns flag is not set answers 0 even for a transfer that succeeds, so the answer
 * alone doesn't tell whether money moved.
 */
function transferAnswer(token: Token | undefined): string {
  return word(token?.returns ? 1n : 0n);
}

export function readTransferArguments(parameter: string): { to: string; amount: bigint } {
  // Two words of 64 digits each, without a 0x prefix or the selector.
  if (!/^[0-9a-f]{128}$/i.test(parameter)) throw new Error('Not the arguments of a transfer');
  return { to: addressArgument(parameter), amount: BigInt(`0x${parameter.slice(64)}`) };
}

function addressArgument(parameter: string): string {
  // An address fills the last 40 digits of its word; the 24 before it are padding and are ignored.
  return `41${parameter.slice(24, 64).toLowerCase()}`;
}

function addressWord(address: string): string {
  return address.slice(2).padStart(64, '0');
}

/**
 * For example, 255 becomes 62 zeros and 'ff'.
 */
function word(value: bigint): string {
  return value.toString(16).padStart(64, '0');
}

function text(value: string): string {
  const bytes = utf8ToBytes(value);
  // Rounded up to whole words: 3 bytes take 64 digits, 33 bytes take 128.
  const paddedLength = Math.ceil(bytes.length / 32) * 64;
  // The first word is the offset at which the string starts, 32 bytes in; the second is its length
  // in bytes, not characters.
  return word(32n) + word(BigInt(bytes.length)) + bytesToHex(bytes).padEnd(paddedLength, '0');
}
