import { type Address, erc20Abi, erc20Abi_bytes32, getAddress, hexToString, trim } from 'viem';
import type { EvmClient } from './client';
import { isNodeUnreachable } from './nodeFailures';

export interface Erc20Info {
  address: string;
  name: string;
  symbol: string;
  decimals: number;
}

const MAX_NAME_LENGTH = 128;
const MAX_SYMBOL_LENGTH = 32;
const MAX_DECIMALS = 36;

/** Line breaks, other control characters, and invisible marks such as those of the reading direction. */
const GAP = /[\s\p{Cc}\p{Cf}]+/gu;

/** No script puts more marks on a letter; piled up, they cover the line above. */
const PILED_MARKS = /(\p{M}{3})\p{M}+/gu;

/**
 * Nothing for a contract that is no ERC-20 token; rejects when the node can't be reached. Anybody can
 * write a contract, so its texts are made fit to stand beside an amount.
 */
export async function getErc20Info(query: {
  client: EvmClient;
  address: string;
}): Promise<Erc20Info | undefined> {
  const { client } = query;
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
      name: toLabel(name, MAX_NAME_LENGTH),
      symbol: toLabel(symbol, MAX_SYMBOL_LENGTH),
      decimals,
    };
  } catch (error) {
    if (isNodeUnreachable(error)) throw error;
    return undefined;
  }
}

/** One line, cut between characters. */
function toLabel(text: string, maxLength: number): string {
  const line = text.replace(GAP, ' ').replace(PILED_MARKS, '$1').trim();
  return [...line].slice(0, maxLength).join('');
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
    if (isNodeUnreachable(error)) throw error;
    const bytes = await client.readContract({ address, abi: erc20Abi_bytes32, functionName });
    return hexToString(trim(bytes, { dir: 'right' }));
  }
}
