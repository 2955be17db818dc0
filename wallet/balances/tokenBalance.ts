import type { Network } from '@/config/network';
import type { ChainBalance } from '@/wallet/chainRecords';
import type { TokenRow } from '@/wallet/db/schema';

export interface BalancesQuery {
  network: Network;
  address: string;
  /** All of that network. */
  tokens: readonly TokenRow[];
}

export interface TokenRead {
  token: TokenRow;
  result: PromiseSettledResult<TokenBalance>;
}

/** What one account holds of one token, as its chain tells it. */
export type TokenBalance = ChainBalance;
