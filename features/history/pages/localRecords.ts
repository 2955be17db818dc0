import type { Network } from '@/config/network';
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import type { TxRecord } from '@/payments/sent/txRecord';
import { fetchByWalletAccountId } from '@/payments/sent/txRecords';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { confirmOpenTxs } from './confirmOpenTxs';
import { mergeLocalTxs } from './mergeLocalTxs';
import { settleOpenEvmTxs } from './settleOpenEvmTxs';
import type { TxListPage } from './types';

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
  // Without an answer it is asked again with the next page.
  settleOpenEvmTxs(account, network, items).catch(() => undefined);
  return { ...page, items: await confirmOpenTxs(items, network) };
}
