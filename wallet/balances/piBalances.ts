/*
 * Reads Pi balances through one shared account query, in which the coin and issued assets are
 * asked for together; the single read is a batch of one. Tokens whose address can't be parsed are
 * left out. A failing query rejects for the whole batch, so the results returned are all
 * fulfilled.
 */
import type { TokenRow } from '@/wallet/db/schema';
import { parsePiAssetAddress } from '@/wallet/pi/assetAddress';
import { getPiBalances } from '@/wallet/pi/balance';
import type { BalancesQuery, TokenBalance, TokenRead } from './tokenBalance';

export async function readBalance(
  token: TokenRow,
  address: string,
): Promise<TokenBalance | undefined> {
  const [balance] = await readAccount({ network: token.network, address, tokens: [token] });
  return balance?.[1];
}

export async function readBalances(query: BalancesQuery): Promise<TokenRead[]> {
  const balances = await readAccount(query);
  return balances.map(([token, value]) => ({ token, result: { status: 'fulfilled', value } }));
}

async function readAccount({
  network,
  address,
  tokens,
}: BalancesQuery): Promise<[TokenRow, TokenBalance][]> {
  const readable = tokens.filter((token) => token.is_native || parsePiAssetAddress(token.address));
  if (readable.length === 0) return [];
  const balances = await getPiBalances({
    network,
    address,
    assets: readable.map(({ is_native, address: assetAddress, decimals }) =>
      is_native ? {} : { assetAddress, decimals },
    ),
  });
  // Balances are matched by position with the assets sent; a missing one drops its token.
  return readable.flatMap((token, i) => {
    const balance = balances[i];
    return balance ? [[token, balance]] : [];
  });
}
