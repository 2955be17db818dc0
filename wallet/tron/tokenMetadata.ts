import { decodeAbiParameters } from 'viem';
import type { Network } from '@/config/network';
import { constantCall } from './contractCall';

export interface Trc20Metadata {
  name: string;
  symbol: string;
  decimals: number;
  is_native: 0;
}

const MAX_NAME_LENGTH = 128;
const MAX_SYMBOL_LENGTH = 32;
const MAX_DECIMALS = 36;

export async function getTrc20Metadata(
  network: Network,
  owner: string,
  contract: string,
): Promise<Trc20Metadata> {
  const read = async (selector: string) =>
    (await constantCall({ network, owner, contract, selector })).value;
  const [nameValue, symbolValue, decimalsValue] = await Promise.all([
    read('name()'),
    read('symbol()'),
    read('decimals()'),
  ]);
  const [name] = decodeAbiParameters([{ type: 'string' }], nameValue);
  const [symbol] = decodeAbiParameters([{ type: 'string' }], symbolValue);
  const [decimals] = decodeAbiParameters([{ type: 'uint8' }], decimalsValue);
  const valid =
    isLabel(name, MAX_NAME_LENGTH) &&
    isLabel(symbol, MAX_SYMBOL_LENGTH) &&
    decimals <= MAX_DECIMALS;
  if (!valid) throw new Error('TRON_TOKEN_METADATA_INVALID');
  return { name, symbol, decimals, is_native: 0 };
}

function isLabel(text: string, maxLength: number): boolean {
  return text.trim() !== '' && text.length <= maxLength;
}
