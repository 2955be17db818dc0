/*
 * Reads name, symbol and decimals of a token from its contract and refuses the token unless all
 * three are usable. The texts come from whoever wrote the contract, so they pass through
 * `readLabel` first.
 */
import { decodeAbiParameters, type Hex } from 'viem';
import type { Network } from '@/config/network';
import {
  MAX_TOKEN_NAME_LENGTH,
  MAX_TOKEN_SYMBOL_LENGTH,
  toTokenLabel,
} from '@/wallet/format/tokenLabel';
import { constantCall } from './contractCall';

export interface Trc20Metadata {
  name: string;
  symbol: string;
  decimals: number;
  is_native: 0;
}

const MAX_DECIMALS = 36;

export async function getTrc20Metadata(
  network: Network,
  owner: string,
  contract: string,
): Promise<Trc20Metadata> {
  const read = async (selector: string) =>
    (await constantCall({ network, owner, contract, selector })).value;
  // The three calls run side by side; if one fails, the whole read fails.
  const [nameValue, symbolValue, decimalsValue] = await Promise.all([
    read('name()'),
    read('symbol()'),
    read('decimals()'),
  ]);
  const name = readLabel(nameValue, MAX_TOKEN_NAME_LENGTH);
  const symbol = readLabel(symbolValue, MAX_TOKEN_SYMBOL_LENGTH);
  const [decimals] = decodeAbiParameters([{ type: 'uint8' }], decimalsValue);
  // A label that is too long arrives here as an empty one. A uint8 could go up to 255, hence the
  // separate limit.
  if (!name || !symbol || decimals > MAX_DECIMALS) throw new Error('TRON_TOKEN_METADATA_INVALID');
  return { name, symbol, decimals, is_native: 0 };
}

/** Nothing for a text that is too long. */
function readLabel(value: Hex, maxLength: number): string {
  const [text] = decodeAbiParameters([{ type: 'string' }], value);
  return text.length <= maxLength ? toTokenLabel(text, maxLength) : '';
}
