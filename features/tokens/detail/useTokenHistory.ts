/*
 * Narrows the account's transactions on the token's network to this token and shapes them into
 * rows for a list.
 */
import { filterTxsForDisplay } from '@/features/history/filterTxsForDisplay';
import { listTxsByDay } from '@/features/history/listTxsByDay';
import { resolveTransferContractAddress } from '@/features/history/resolveTransferContractAddress';
import { useTxListByAccountQuery } from '@/features/history/useTxListByAccountQuery';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';

/** What the account did with the token, as one list of days and transactions. */
export function useTokenHistory(token: TokenRow, account: WalletAccountRow) {
  const { data, ...query } = useTxListByAccountQuery(account, token.network, {
    isNative: token.is_native === 1,
    contractAddress: resolveTransferContractAddress(token),
    localTokenId: token.id,
    tokenSymbol: token.symbol,
    tokenDecimals: token.decimals,
  });
  // Filtering comes before grouping, so days are built only from transactions that will be shown.
  // The rest of the query passes through for the footer's loading, error and paging states.
  return { ...query, rows: listTxsByDay(filterTxsForDisplay(data)) };
}

export type TokenHistory = ReturnType<typeof useTokenHistory>;
