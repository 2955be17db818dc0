import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { Ledger } from './ledger';

interface CallResult {
  /** Hexadecimal digits; nothing for a call that the contract refused. */
  returned?: string;
  energy: number;
}

const TRUE = word(1n);
const READ_ENERGY = 600;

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
      const energy = ledger.transferEnergy(call.contract, call.owner, to, amount);
      return energy === undefined ? { energy: READ_ENERGY } : { returned: TRUE, energy };
    }
    default:
      return { energy: 0 };
  }
}

export function readTransferArguments(parameter: string): { to: string; amount: bigint } {
  if (!/^[0-9a-f]{128}$/i.test(parameter)) throw new Error('Not the arguments of a transfer');
  return { to: addressArgument(parameter), amount: BigInt(`0x${parameter.slice(64)}`) };
}

function addressArgument(parameter: string): string {
  return `41${parameter.slice(24, 64).toLowerCase()}`;
}

function word(value: bigint): string {
  return value.toString(16).padStart(64, '0');
}

function text(value: string): string {
  const bytes = utf8ToBytes(value);
  const paddedLength = Math.ceil(bytes.length / 32) * 64;
  return word(32n) + word(BigInt(bytes.length)) + bytesToHex(bytes).padEnd(paddedLength, '0');
}
