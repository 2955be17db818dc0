/*
 * Finds the symbol and decimals of an ERC-20 contract: from the wallet's known tokens if they list
 * it, else from an answer kept in memory, else from the chain. A null answer is kept like any
 * other, but a rejected read keeps nothing, so the next call asks the node again.
 */
import type { Network } from '@/config/network';
import type { EvmClient } from '@/wallet/evm/client';
import { getErc20Info } from '@/wallet/evm/tokenInfo';
import { setBounded } from '../sources/boundedMap';
import type { KnownErc20Token, KnownErc20Tokens } from './knownErc20Tokens';

export type Erc20Meta = Omit<KnownErc20Token, 'id'> & { id?: string };

const MAX_TOKENS = 300;

/** What the chain said of each contract; null for one that is no token worth showing. */
const answers = new Map<string, Erc20Meta | null>();

/** Rejects when the node can't be reached. */
export async function resolveErc20Meta(
  client: EvmClient,
  network: Network,
  contract: string,
  knownTokens: KnownErc20Tokens,
): Promise<Erc20Meta | null> {
  const known = knownTokens.get(contract);
  if (known) return known;
  const key = `${network}:${contract}`;
  const answered = answers.get(key);
  // Null is a kept answer, undefined means that none is held; a plain truth check would read
  // tokenless contracts again each time.
  if (answered !== undefined) return answered;
  const meta = await readErc20Meta(client, contract);
  setBounded(answers, key, meta, MAX_TOKENS);
  return meta;
}

async function readErc20Meta(client: EvmClient, contract: string): Promise<Erc20Meta | null> {
  const info = await getErc20Info({ client, address: contract });
  return info?.symbol ? { symbol: info.symbol, decimals: info.decimals } : null;
}
