/*
 * Collects the hashes of payments that may still be unmined from swaps, signed replacements, two
 * order services, the node's view of what was sent here, and local rows. All sources are read at
 * once, and a failure in one leaves the others usable. The hashes are then merged in order of
 * trust, stripped of those whose nonce is used up, and cut to a limit. Callers must look at
 * `incomplete` before they take the list as the full picture.
 */
import { networkToNetworkId } from '@/config/networkFamilies';
import { fetchRecoveryCandidateHashes } from '@/payments/sent/txRecords';
import { listKnownTransactions } from '@/wallet/evm/readEvmNonces';
import { readPaymentNonce } from '@/wallet/order-payments/paymentNonces';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import {
  fetchPendingFundingHashes,
  fetchPendingGiftHashes,
  type PaidOrderPendingItem,
  type PaidOrderPendingList,
  type PaidOrderScope,
  toPaidOrderScope,
} from '@/wallet/stuck-payments/paidOrders';
import { recoveryClient } from '@/wallet/stuck-payments/recoveryClient';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { listSwapPendingHashes } from './openSwaps';
import { readPendingRemote } from './readPendingRemote';
import { type RemoteFailureKind, remoteFailure } from './remoteFailure';

const MAX_CANDIDATES = 100;
const NOTHING: PaidOrderPendingList = { items: [], replacements: [], hasMore: false };

type IncompleteReason =
  | 'candidate-limit'
  | 'local-limit'
  | 'funding-limit'
  | 'gift-limit'
  | 'local-read'
  | 'recovery-read'
  | 'funding-read'
  | 'gift-read'
  | 'swap-read';

export interface PendingCandidates {
  /** In lower case, the surest first. */
  hashes: string[];
  /** Every replacement that was signed for the address. */
  attempts: EvmRecoveryAttempt[];
  /**
   * True exactly when `incompleteReasons` has an entry.
   */
  incomplete: boolean;
  incompleteReasons: IncompleteReason[];
  remoteFailures: { funding?: RemoteFailureKind; gift?: RemoteFailureKind };
}

/** A transaction that somebody names, with its nonce where that is known. */
interface Named {
  /** In lower case, as every source gives it. */
  txHash: string;
  /**
   * Left out when unknown; such a hash stays open unless another source gives it a used nonce.
   */
  nonce?: number;
}

/**
 * Gathers what the address may still wait for, from everywhere that keeps track of payments. A
 * source that fails is reported; the others still count.
 */
export async function loadPendingCandidateHashes(
  scope: EvmRecoveryScope,
): Promise<PendingCandidates> {
  scope.requireCurrent();
  const { accountId, network, address } = scope;
  const readList = (fetchList: (paidOrders: PaidOrderScope) => Promise<PaidOrderPendingList>) => {
    const paidOrders = toPaidOrderScope(scope);
    // Without a paid-order scope the plain empty list counts as a successful read, not as a failed
    // one.
    return paidOrders ? readPendingRemote(scope, () => fetchList(paidOrders)) : NOTHING;
  };
  const [local, recovery, funding, gift, swap, node] = await Promise.allSettled([
    fetchRecoveryCandidateHashes(accountId, network, address),
    listRecoveryAttempts(scope),
    readList(fetchPendingFundingHashes),
    readList(fetchPendingGiftHashes),
    listSwapPendingHashes(scope),
    askNode(scope),
  ]);
  // `allSettled` swallows rejections, so a scope that went stale during the reads would pass for
  // failed sources. This check throws instead.
  scope.requireCurrent();

  const attempts = resultOf(recovery, []);
  const lists = [resultOf(funding, NOTHING), resultOf(gift, NOTHING)].map((list) =>
    keepOfChain(list, networkToNetworkId(network)),
  );
  const rows = resultOf(local, []);
  // If the node fails, a count of 0 closes nothing, as no nonce lies below it.
  const { latestNonce, sent } = resultOf(node, { latestNonce: 0, sent: [] });
  // The order matters: the set below keeps a hash where it first appears, and the cut to 100 drops
  // from the end. Local rows are therefore the first to go.
  const named: Named[] = [
    ...resultOf(swap, []).map((txHash) => ({ txHash })),
    ...attempts.flatMap(nameAll),
    ...lists.flatMap(({ replacements, items }) => [
      ...[...replacements].reverse(),
      ...items.map(({ txHash }) => ({ txHash, nonce: readPaymentNonce(txHash) })),
    ]),
    ...sent,
    ...rows,
  ];
  // Used only to find closed hashes. An original that nobody else names is not added to the
  // candidates.
  const replaced = lists.flatMap(({ replacements }) =>
    replacements.map(({ originalTxHash, nonce }) => ({ txHash: originalTxHash, nonce })),
  );
  // Closing goes by hash across all sources. With a count of 1, a local row without a nonce is
  // closed once a service lists it as the original of a replacement at nonce 0.
  const closed = findClosed([...named, ...replaced], latestNonce);
  const isOpen = ({ txHash }: Named) => !closed.has(txHash);
  const hashes = new Set(named.filter(isOpen).map(({ txHash }) => txHash));

  // Limits are measured before the cut: 101 open hashes give 100 results and `candidate-limit`,
  // while exactly 100 count as complete. Closed rows don't count towards `local-limit`.
  const reasons: Record<IncompleteReason, boolean> = {
    'candidate-limit': hashes.size > MAX_CANDIDATES,
    'local-limit': rows.filter(isOpen).length > MAX_CANDIDATES,
    'funding-limit': resultOf(funding, NOTHING).hasMore,
    'gift-limit': resultOf(gift, NOTHING).hasMore,
    'local-read': hasFailed(local),
    'recovery-read': hasFailed(recovery),
    'funding-read': hasFailed(funding),
    'gift-read': hasFailed(gift),
    'swap-read': hasFailed(swap),
  };
  const incompleteReasons = (Object.keys(reasons) as IncompleteReason[]).filter(
    (reason) => reasons[reason],
  );
  return {
    hashes: [...hashes].slice(0, MAX_CANDIDATES),
    attempts,
    incomplete: incompleteReasons.length > 0,
    incompleteReasons,
    remoteFailures: {
      ...(hasFailed(funding) && { funding: remoteFailure(funding.reason) }),
      ...(hasFailed(gift) && { gift: remoteFailure(gift.reason) }),
    },
  };
}

/** The account's count, and what was sent from here: only what the node knows can be looked into. */
async function askNode(scope: EvmRecoveryScope): Promise<{ latestNonce: number; sent: Named[] }> {
  const { client, address } = await recoveryClient(scope);
  // `latest` counts mined transactions only, so a payment that still waits doesn't raise the
  // number.
  const latestNonce = await client.getTransactionCount({ address, blockTag: 'latest' });
  const known = await listKnownTransactions(client, address, latestNonce);
  return { latestNonce, sent: known.map(({ hash, nonce }) => ({ txHash: hash, nonce })) };
}

/**
 * A nonce below the account's count is used up, whoever used it. Nodes forget old transactions, so
 * asking for these again would leave them open for ever.
 */
function findClosed(named: readonly Named[], latestNonce: number): ReadonlySet<string> {
  // With a count of 5, nonce 4 is closed and nonce 5 is open.
  const closed = named.filter(({ nonce }) => nonce !== undefined && nonce < latestNonce);
  return new Set(closed.map(({ txHash }) => txHash));
}

/**
 * The original and every candidate compete for one nonce, so all of them close together.
 */
function nameAll({ txHash, originalTxHash, candidateHashes, nonce }: EvmRecoveryAttempt): Named[] {
  return [txHash, originalTxHash, ...candidateHashes].map((hash) => ({ txHash: hash, nonce }));
}

/** The services list an address's orders on all chains. */
function keepOfChain({ items, replacements }: PaidOrderPendingList, chainId: number | null) {
  const isOfChain = (item: PaidOrderPendingItem) => item.chainId === chainId;
  return { items: items.filter(isOfChain), replacements: replacements.filter(isOfChain) };
}

function hasFailed(result: PromiseSettledResult<unknown>): result is PromiseRejectedResult {
  return result.status === 'rejected';
}

function resultOf<Value>(result: PromiseSettledResult<Value>, fallback: Value): Value {
  return result.status === 'fulfilled' ? result.value : fallback;
}
