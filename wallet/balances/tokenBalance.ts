import type { ChainBalance } from '@/wallet/chainRecords';

/** What one account holds of one token, as its chain tells it. */
export type TokenBalance = ChainBalance;
