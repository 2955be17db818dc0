/*
 * Reads Tron balances token by token; a batch starts all its reads at once.
 */
import type { TokenRow } from '@/wallet/db/schema';
import { getTronBalance } from '@/wallet/tron/balance';
import type { BalancesQuery, TokenBalance, TokenRead } from './tokenBalance';

export function readBalance(token: TokenRow, address: string): Promise<TokenBalance> {
  return getTronBalance({
    network: token.network,
    address,
    decimals: token.decimals,
    contractAddress: token.is_native ? undefined : token.address,
  });
}

/** The chain's nodes tell one balance at a time. */
export async function readBalances({ address, tokens }: BalancesQuery): Promise<TokenRead[]> {
  return Promise.all(
    tokens.map(async (token) => {
      // Settling each read turns a failure into that token's rejected result, so Promise.all does
      // not reject and lose the others.
      const [result] = await Promise.allSettled([readBalance(token, address)]);
      return { token, result };
    }),
  );
}
