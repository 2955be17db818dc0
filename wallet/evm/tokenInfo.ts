/*
 * Reads a token's name, symbol and decimals from its contract in parallel. `readText` tries the
 * standard text answer first and then the 32-byte one. Both functions let an unreachable node's
 * error through, so that an outage isn't mistaken for a contract that is no token.
 */
import { type Address, erc20Abi, erc20Abi_bytes32, getAddress, hexToString, trim } from 'viem';
import {
  MAX_TOKEN_NAME_LENGTH,
  MAX_TOKEN_SYMBOL_LENGTH,
  toTokenLabel,
} from '@/wallet/format/tokenLabel';
import type { EvmClient } from './client';
import { isNodeUnreachable } from './nodeFailures';

export interface Erc20Info {
  address: string;
  name: string;
  symbol: string;
  decimals: number;
}

const MAX_DECIMALS = 36;

/** Nothing for a contract that is no ERC-20 token; rejects when the node can't be reached. */
export async function getErc20Info(query: {
  client: EvmClient;
  address: string;
}): Promise<Erc20Info | undefined> {
  const { client } = query;
  // Outside the try, so a malformed address rejects instead of reading as no token.
  const address = getAddress(query.address);
  try {
    const [name, symbol, decimals] = await Promise.all([
      readText(client, address, 'name'),
      readText(client, address, 'symbol'),
      client.readContract({ address, abi: erc20Abi, functionName: 'decimals' }),
    ]);
    if (decimals > MAX_DECIMALS) return undefined;
    return {
      address,
      name: toTokenLabel(name, MAX_TOKEN_NAME_LENGTH),
      symbol: toTokenLabel(symbol, MAX_TOKEN_SYMBOL_LENGTH),
      decimals,
    };
  } catch (error) {
    if (isNodeUnreachable(error)) throw error;
    return undefined;
  }
}

/** Early tokens answer with 32 bytes where the standard has a text. */
async function readText(
  client: EvmClient,
  address: Address,
  functionName: 'name' | 'symbol',
): Promise<string> {
  try {
    return await client.readContract({ address, abi: erc20Abi, functionName });
  } catch (error) {
    // Asking again in the other form only makes sense if the node did answer.
    if (isNodeUnreachable(error)) throw error;
    const bytes = await client.readContract({ address, abi: erc20Abi_bytes32, functionName });
    // The text is padded with zero bytes on the right: 0x414243 followed by 29 zero bytes is
    // trimmed to 0x414243 and reads "ABC".
    return hexToString(trim(bytes, { dir: 'right' }));
  }
}
