import { isTransactionHash } from '../sources/fieldChecks';
import type { TxDraft } from '../sources/types';
import type { ReceiptMode } from './receiptEnrichment';
import { toEvmAddress } from './toEvmAddress';
import { hasValue } from './txRows';
import type { HistoryDrafts } from './types';

const MAX_RECEIPTS_PER_PAGE = 8;

export interface ReceiptCandidate {
  /** The transaction itself. */
  call: TxDraft;
  mode: ReceiptMode;
  /** The tokens whose transfers the page lists already. */
  existingContracts: ReadonlySet<string>;
}

interface CandidateQuery extends HistoryDrafts {
  /** In lower case. */
  wallet: string;
  isKnownToken: (contract: string) => boolean;
}

/**
 * Lists tell an allowance as a call without value, and of a swap often only what was given or what
 * was gotten. The newest calls that look like either are worth a look at their receipts.
 */
export function chooseReceiptCandidates(query: CandidateQuery): ReceiptCandidate[] {
  const { wallet, nativeDrafts, tokenDrafts, isKnownToken } = query;
  const calls = new Map<string, TxDraft>();
  for (const draft of nativeDrafts) {
    if (isTransactionHash(draft.tx_hash) && !calls.has(draft.tx_hash)) {
      calls.set(draft.tx_hash, draft);
    }
  }
  const transfersByHash = new Map<string, TxDraft[]>();
  for (const draft of tokenDrafts) {
    const transfers = transfersByHash.get(draft.tx_hash);
    if (transfers) transfers.push(draft);
    else transfersByHash.set(draft.tx_hash, [draft]);
  }

  return [...calls.values()]
    .flatMap((call): ReceiptCandidate[] => {
      const called = toEvmAddress(call.to_address);
      if (toEvmAddress(call.from_address) !== wallet || hasValue(call) || !called) return [];
      const transfers = transfersByHash.get(call.tx_hash);
      if (!transfers) {
        return isKnownToken(called)
          ? [{ call, mode: 'approve', existingContracts: new Set() }]
          : [];
      }
      const existingContracts = findOneSidedContracts(transfers.filter(hasValue), wallet);
      // A token that was called itself was just sent.
      return [...existingContracts].some((contract) => contract !== called)
        ? [{ call, mode: 'swap_leg', existingContracts }]
        : [];
    })
    .sort((a, b) => b.call.block_timestamp - a.call.block_timestamp)
    .slice(0, MAX_RECEIPTS_PER_PAGE);
}

/** The contracts of transfers that only took from the wallet or only brought it something. */
function findOneSidedContracts(transfers: readonly TxDraft[], wallet: string): Set<string> {
  const directions = new Set(
    transfers.flatMap(({ from_address, to_address }) => {
      const isOutgoing = toEvmAddress(from_address) === wallet;
      const isIncoming = toEvmAddress(to_address) === wallet;
      return isOutgoing === isIncoming ? [] : [isOutgoing];
    }),
  );
  if (directions.size !== 1) return new Set();
  return new Set(transfers.map(({ ext }) => toEvmAddress(ext.token?.address)).filter(Boolean));
}
