import { filterTxsForDisplay } from '@/features/history/filterTxsForDisplay';
import { resolveTransferContractAddress } from '@/features/history/resolveTransferContractAddress';
import { useTxListByAccountQuery } from '@/features/history/useTxListByAccountQuery';
import type { TokenRow, TxRow, WalletAccountRow } from '@/wallet/db/schema';
import { formatDateSlash, resolveTxTimestamp } from '@/wallet/format/recordTime';
import { groupTxsByDay } from './tokenDetail';

type TokenHistoryRow = { key: string } & (
  | { kind: 'day'; date: string }
  | { kind: 'tx'; tx: TxRow }
);

/** What the account did with the token, as one list of days and transactions. */
export function useTokenHistory(token: TokenRow, account: WalletAccountRow) {
  const { data, ...query } = useTxListByAccountQuery(account, token.network, {
    isNative: token.is_native === 1,
    contractAddress: resolveTransferContractAddress(token),
    localTokenId: token.id,
    tokenSymbol: token.symbol,
    tokenDecimals: token.decimals,
  });
  return { ...query, rows: groupTxsByDay(filterTxsForDisplay(data)).flatMap(listDay) };
}

export type TokenHistory = ReturnType<typeof useTokenHistory>;

function listDay([day, txs]: readonly [string, readonly TxRow[]]): TokenHistoryRow[] {
  return txs.flatMap((tx, index) => {
    const row: TokenHistoryRow = { key: tx.id, kind: 'tx', tx };
    if (index > 0) return [row];
    return [{ key: day, kind: 'day', date: formatDateSlash(resolveTxTimestamp(tx)) }, row];
  });
}
