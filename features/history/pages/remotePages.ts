/*
 * Puts together one page of remote history, either for a whole account or for a single token or
 * coin. The account's page reads the coin's list and those of the visible tokens side by side,
 * notes failures instead of throwing at once, and then passes the drafts through enrichment, the
 * folding of swaps and the final step that makes rows. The page of a single EVM list skips
 * enrichment and folding and goes straight to rows. On both of these ways a warning travels with
 * the page and switches off hasMore.
 */
import type { Network } from '@/config/network';
import { isPi } from '@/config/networkFamilies';
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { API_NATIVE_CONTRACT_ADDRESS } from '../resolveTransferContractAddress';
import { finalizeTxDrafts } from '../sources/finalizeTxDrafts';
import { TX_HISTORY_PAGE_SIZE } from '../sources/historyPaging';
import { fetchPiTxListPage } from '../sources/piTxHistory';
import { isEndOfRouteScanHistory } from '../sources/routescanHistory';
import { buildTransferListItemId } from '../sources/transferIds';
import type { TxDraft } from '../sources/types';
import { resolveVisibleErc20TokensForHistory } from '../sources/visibleErc20Tokens';
import { consolidateRemoteSwapDrafts } from './consolidateRemoteSwapDrafts';
import { type DraftList, readNativeList, readTokenList } from './draftLists';
import { enrichRemoteHistoryDrafts } from './enrichRemoteHistoryDrafts';
import { ensureTokenCache } from './ensureTokenCache';
import { buildKnownErc20TokenMap } from './knownErc20Tokens';
import { mapPool } from './mapPool';
import type { TxListPage } from './types';

const TOKEN_LISTS_AT_ONCE = 3;

interface TriedList {
  drafts: readonly TxDraft[];
  hasMore: boolean;
  /**
   * True only if nothing could be read. A list that came with a warning has a cause too, but did
   * not fail.
   */
  failed: boolean;
  /** Why drafts are or may be missing. */
  cause?: unknown;
}

/**
 * All that an EVM account did: this page of its transactions together with the same page of each
 * visible token's transfers. A first page stands as long as any list could be read.
 */
export async function fetchTxListPageUncached(
  account: WalletAccountRow,
  network: Network,
  page: number,
): Promise<TxListPage> {
  // Has to be done before the lists are read, since the visible tokens are resolved as soon as
  // readVisibleTokenLists is called.
  await ensureTokenCache(account, network);
  // tryList turns a rejected read into a result, so one bad list doesn't reject the whole
  // Promise.all.
  const [natives, tokens] = await Promise.all([
    tryList(readNativeList(account, network, page)),
    readVisibleTokenLists(account, network, page),
  ]);
  const lists = [natives, ...tokens];
  // Lists without a cause add nothing here, so an empty array means that every list was read
  // without trouble or had simply come to its end.
  const causes = lists.flatMap(({ cause }) => cause ?? []);
  const warning =
    causes.length > 0 ? new Error('History is incomplete', { cause: causes }) : undefined;
  // Say one token's list fails and the others are read: page 1 is returned with the warning, while
  // page 2 throws it. Page 1 throws only when all lists failed, and a list that has merely ended
  // is not among those.
  if (warning && (page > 1 || lists.every(({ failed }) => failed))) throw warning;

  const knownTokens = buildKnownErc20TokenMap(network);
  const walletAddress = account.address;
  const drafts = await enrichRemoteHistoryDrafts({
    network,
    walletAddress,
    nativeDrafts: natives.drafts,
    tokenDrafts: uniteTokenDrafts(tokens),
    knownTokens,
  });
  const folded = consolidateRemoteSwapDrafts({
    ...drafts,
    walletAddress,
    network,
    findTokenMeta: (contract) => knownTokens.get(contract),
  });
  // With a warning there is no next page, even if some list has more.
  return {
    items: finalizeTxDrafts(folded, account),
    page,
    hasMore: !warning && lists.some(({ hasMore }) => hasMore),
    warning,
  };
}

/** One token's history, or that of the network's coin, as the services list it. */
export async function fetchTokenTxListPageUncached(
  account: WalletAccountRow,
  network: Network,
  filter: TokenTxListFilter,
  page: number,
): Promise<TxListPage> {
  if (isPi(network)) {
    return fetchPiTxListPage(account, network, page, TX_HISTORY_PAGE_SIZE, filter);
  }
  const contract = filter.contractAddress.trim();
  // The coin can be asked for by the flag or by the address that stands for it in the API, in any
  // letter case.
  const isNative = filter.isNative || contract.toLowerCase() === API_NATIVE_CONTRACT_ADDRESS;
  // Without a contract there is nothing to ask a service for, so the page is empty and no request
  // goes out.
  if (!isNative && !contract) return { items: [], page, hasMore: false };
  const list = isNative
    ? await readNativeList(account, network, page)
    : await readTokenList(account, network, page, contract, filter);
  // The page number is the one that the list reports, which need not be the one asked for.
  return {
    items: finalizeTxDrafts(list.drafts, account),
    page: list.page,
    hasMore: !list.warning && list.hasMore,
    warning: list.warning,
  };
}

/**
 * Takes a read that has already begun and never rejects, which lets the caller judge all lists
 * together.
 */
async function tryList(read: Promise<DraftList>): Promise<TriedList> {
  try {
    const { drafts, hasMore, warning } = await read;
    return { drafts, hasMore, failed: false, cause: warning };
  } catch (cause) {
    // If the coin's list has five pages and a token's has two, the token's third read may end in
    // the error for a history that is over. It then counts as an empty list without a cause; as a
    // failure it would make the account's page 3 throw.
    const none = { drafts: [], hasMore: false };
    // Page numbers go on for as long as any list does.
    return isEndOfRouteScanHistory(cause)
      ? { ...none, failed: false }
      : { ...none, failed: true, cause };
  }
}

function readVisibleTokenLists(account: WalletAccountRow, network: Network, page: number) {
  const tokens = resolveVisibleErc20TokensForHistory(account.id, network);
  return mapPool(tokens, TOKEN_LISTS_AT_ONCE, async ({ id, address, symbol, decimals }) => {
    // What is known of the token goes along with the read, as the filter does when one token is
    // asked for.
    const meta = { localTokenId: id, tokenSymbol: symbol, tokenDecimals: decimals };
    const list = await tryList(readTokenList(account, network, page, address, meta));
    // uniteTokenDrafts needs the contract to tell a list's own token from others that turn up in
    // it.
    return { ...list, contract: address };
  });
}

/** A trade of one visible token for another stands in the lists of both: each tells its own side. */
function uniteTokenDrafts(
  lists: readonly { contract: string; drafts: readonly TxDraft[] }[],
): TxDraft[] {
  const idOf = ({ tx_hash, ext }: TxDraft) => buildTransferListItemId(tx_hash, ext);
  // Compares without lowering, so both addresses must be written in the same case.
  const isOwn = (contract: string) => (draft: TxDraft) => draft.ext.token?.address === contract;
  // All ids that a list told about its own token. They are gathered over all lists first, so the
  // order of the lists doesn't matter below.
  const told = new Set(
    lists.flatMap(({ contract, drafts }) => drafts.filter(isOwn(contract)).map(idOf)),
  );
  // A draft about a list's own token stays. One about another token goes only if its id was told
  // by an owning list: with A traded for B, the copy of A's side in B's list is dropped, but it
  // stays if A's list could not be read.
  return lists.flatMap(({ contract, drafts }) =>
    drafts.filter((draft) => isOwn(contract)(draft) || !told.has(idOf(draft))),
  );
}
