/*
 * Reads SOL and SPL balances, singly or in a batch that queries the coin and the minted tokens
 * side by side. The two parts settle separately, so a failure of one does not lose what the other
 * has read.
 */
import { Network } from '@/config/network';
import type { TokenRow } from '@/wallet/db/schema';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import type { BalancesQuery, TokenBalance, TokenRead } from './tokenBalance';

export async function readBalance(token: TokenRow, address: string): Promise<TokenBalance> {
  // Any network other than devnet is read as mainnet.
  const isMainnet = token.network !== Network.SOLANA_DEVNET;
  const solana = await loadSolanaChain();
  if (token.is_native) return solana.getSOLBalance({ address, isMainnet });
  return solana.getSPLBalance({
    client: solana.createSolanaClient(isMainnet),
    ownerAddress: address,
    mintAddress: token.address,
    decimals: token.decimals,
  });
}

export async function readBalances({
  network,
  address,
  tokens,
}: BalancesQuery): Promise<TokenRead[]> {
  const solana = await loadSolanaChain();
  const coins = tokens.filter(({ is_native }) => is_native).slice(0, 1);
  const minted = tokens.filter((token) => !token.is_native && token.address);
  const [coinResults, [batch]] = await Promise.all([
    Promise.allSettled(coins.map((coin) => readBalance(coin, address))),
    Promise.allSettled([
      solana.batchGetSPLBalances({
        client: solana.createSolanaClient(network !== Network.SOLANA_DEVNET),
        ownerAddress: address,
        items: minted.map((token) => ({
          key: token.id,
          mintAddress: token.address,
          decimals: token.decimals,
        })),
      }),
    ]),
  ]);
  const reads = coins.flatMap((token, i): TokenRead[] => {
    const result = coinResults[i];
    return result ? [{ token, result }] : [];
  });
  for (const token of minted) {
    // The token query fails as a whole, so its error is reported once, on the first minted token,
    // and the rest are left out. Without minted tokens the loop does not run and no error is
    // reported.
    if (batch.status === 'rejected') return [...reads, { token, result: batch }];
    const value = batch.value.get(token.id);
    if (value) reads.push({ token, result: { status: 'fulfilled', value } });
  }
  return reads;
}
