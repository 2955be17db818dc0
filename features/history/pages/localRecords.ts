import { type Network, TxStatus } from '@/config/network';
import { isTron } from '@/config/networkFamilies';
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import type { TxRecord } from '@/payments/sent/txRecord';
import { fetchByWalletAccountId, updateTxConfirmationByHash } from '@/payments/sent/txRecords';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { readTronConfirmation } from '@/wallet/tron/confirmation';
import { mergeLocalTxs } from './mergeLocalTxs';
import type { TxListPage } from './types';

const TRON_ROWS_TO_CHECK = 3;

/** What this device sent belongs on the first page, until a service lists it. */
export async function mergeLocalTxsIntoFirstPage(
  account: WalletAccountRow,
  network: Network,
  page: TxListPage,
  filter?: TokenTxListFilter,
): Promise<TxListPage> {
  if (page.page !== 1) return page;
  let localTxs: TxRecord[];
  try {
    localTxs = await fetchByWalletAccountId(account.id, network);
  } catch (cause) {
    const warning = new Error('Local transaction history unavailable', { cause });
    return { ...page, warning: page.warning ?? warning };
  }
  const items = mergeLocalTxs({ localTxs, remoteItems: page.items, filter });
  return { ...page, items: isTron(network) ? await confirmTronRows(items) : items };
}

/** Tron has no history service: the chain itself is asked what became of the newest payments. */
async function confirmTronRows(items: readonly TxRecord[]): Promise<readonly TxRecord[]> {
  const pending = items.filter(({ status }) => status === TxStatus.PENDING);
  const confirmed = await Promise.all(
    // What can't be read now stays pending until the next time.
    pending.slice(0, TRON_ROWS_TO_CHECK).map((row) => confirmTronRow(row).catch(() => row)),
  );
  const byId = new Map(confirmed.map((row) => [row.id, row]));
  return items.map((row) => byId.get(row.id) ?? row);
}

async function confirmTronRow(row: TxRecord): Promise<TxRecord> {
  const confirmation = await readTronConfirmation(row.network, row.tx_hash);
  if (!confirmation) return row;
  const { status, gasUsed, blockNumber } = confirmation;
  await updateTxConfirmationByHash({ txHash: row.tx_hash, status, fee: gasUsed, blockNumber });
  return { ...row, status, fee: gasUsed?.toString() ?? row.fee };
}
