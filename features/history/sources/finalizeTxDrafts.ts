/*
 * Turns the drafts of an account into list rows with an id and a time in seconds, sorted from the
 * newest.
 */
import type { TxRecord } from '@/payments/sent/txRecord';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { resolveTxTimestamp } from '@/wallet/format/recordTime';
import { buildTransferListItemId } from './transferIds';
import type { TxDraft } from './types';

/** The rows of an account's history list, the newest first. */
export function finalizeTxDrafts(
  drafts: readonly TxDraft[],
  account: Pick<WalletAccountRow, 'id' | 'wallet_id'>,
): TxRecord[] {
  // Drafts without a transaction hash are dropped first, since the row's id is built from it. The
  // draft is spread after the wallet fields, so its own fields of the same name win; `created_at`
  // follows and always replaces the draft's.
  return drafts
    .filter((draft) => draft.tx_hash)
    .map((draft) => ({
      id: buildTransferListItemId(draft.tx_hash, draft.ext),
      wallet_id: account.wallet_id,
      wallet_account_id: account.id,
      ...draft,
      created_at: Math.floor(resolveTxTimestamp(draft) / 1000),
    }))
    .sort((a, b) => resolveTxTimestamp(b) - resolveTxTimestamp(a));
}
