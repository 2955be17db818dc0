/*
 * Reads one page of a Pi account's payments from Horizon and makes rows of them. Horizon pages by
 * cursor and the callers by number, so each full page stores where the next one begins, and a list
 * has to be read from page 1 on without gaps. The operations are then mapped to drafts, filtered
 * by asset if asked, and finalized into rows.
 */
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import { isPi } from '@/config/networkFamilies';
import type { TxRecord } from '@/payments/sent/txRecord';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { horizonRequest } from '@/wallet/pi/horizon';
import { finalizeTxDrafts } from './finalizeTxDrafts';
import { mapPiPaymentToTxDraft, readText } from './piPayments';
import type { TxDraft } from './types';

const TIMEOUT_MS = 12_000;

/** By network, address and page: where the page begins, as the page before it told. */
const cursors = new Map<string, string>();

interface PiTxListPage {
  /** The newest first; can be none though there are further pages. */
  items: TxRecord[];
  page: number;
  /**
   * Guessed from a full page: four operations at two a page promise a third page, which then comes
   * back empty.
   */
  hasMore: boolean;
}

/** An account's payments, or those of one asset. */
export async function fetchPiTxListPage(
  account: Pick<WalletAccountRow, 'address' | 'id' | 'wallet_id'>,
  network: Network,
  page: number,
  pageSize: number,
  filter?: { isNative: boolean; contractAddress: string },
): Promise<PiTxListPage> {
  if (!isPi(network)) throw new Error(`PI_HISTORY_UNSUPPORTED_NETWORK:${network}`);
  const address = account.address.trim();
  // The filter isn't part of the key because cursors mark places in the unfiltered list, which an
  // asset's list shares. The page size isn't either, so it has to stay the same from page to page.
  const cursorOf = (wanted: number) => `${network}:${address}:${wanted}`;
  const cursor = cursors.get(cursorOf(page));
  // A request without a cursor would bring the newest payments again under a later page number.
  if (page > 1 && !cursor) return { items: [], page, hasMore: false };

  const operations = await readPayments(network, address, pageSize, cursor);
  const next = readText(operations.at(-1)?.paging_token);
  // Counts the operations before mapping and filtering, so a page without a single row can still
  // lead on.
  const hasMore = operations.length >= pageSize && next !== '';
  if (hasMore) cursors.set(cursorOf(page + 1), next);
  const drafts = operations.flatMap((operation) => {
    const draft = mapPiPaymentToTxDraft(operation, network, address);
    return draft && (!filter || isOfAsset(draft, filter)) ? [draft] : [];
  });
  return { items: finalizeTxDrafts(drafts, account), page, hasMore };
}

async function readPayments(
  network: Network,
  address: string,
  limit: number,
  cursor: string | undefined,
): Promise<Record<string, unknown>[]> {
  const query = new URLSearchParams({ order: 'desc', limit: String(limit) });
  if (cursor) query.set('cursor', cursor);
  const path = `/accounts/${encodeURIComponent(address)}/payments?${query}`;
  const headers = { Accept: 'application/json' };
  const { ok, status, text } = await horizonRequest(network, path, { headers }, TIMEOUT_MS);
  // Nobody has paid the account yet, so the chain doesn't know it.
  if (status === 404) return [];
  if (!ok) throw new Error(`PI_HISTORY_HTTP_${status}`);
  // Throws if the body isn't JSON. JSON without records counts as an empty page.
  const answer: unknown = JSON.parse(text);
  const embedded = isRecord(answer) && isRecord(answer._embedded) ? answer._embedded : {};
  // Malformed entries become empty records and aren't dropped here: the caller compares the length
  // with the page size. They make no draft later.
  return Array.isArray(embedded.records)
    ? embedded.records.map((entry) => (isRecord(entry) ? entry : {}))
    : [];
}

function isOfAsset(
  draft: TxDraft,
  { isNative, contractAddress }: { isNative: boolean; contractAddress: string },
): boolean {
  const address = draft.ext.token?.address;
  if (isNative) return address === NATIVE_TOKEN_ADDRESS;
  // The draft's address keeps the case of its code and issuer, while the filter's may differ.
  return address?.toLowerCase() === contractAddress.trim().toLowerCase();
}
