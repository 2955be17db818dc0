import type { Network } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import type { TokenRow } from '@/wallet/db/schema';
import type { BalancesQuery, TokenBalance, TokenRead } from './tokenBalance';

interface ChainBalances {
  /** Nothing for a token that has no balance to read. */
  readBalance: (token: TokenRow, address: string) => Promise<TokenBalance | undefined>;
  /** Leaves out tokens that have no balance to read. Rejects when none could be read. */
  readBalances: (query: BalancesQuery) => Promise<TokenRead[]>;
}

/** Loads a chain's library when its first balance is read, not when the app starts. */
export async function loadChainBalances(network: Network): Promise<ChainBalances | undefined> {
  if (isEvm(network)) return import('./evmBalances');
  if (isSolana(network)) return import('./solanaBalances');
  if (isTron(network)) return import('./tronBalances');
  if (isPi(network)) return import('./piBalances');
  return undefined;
}
