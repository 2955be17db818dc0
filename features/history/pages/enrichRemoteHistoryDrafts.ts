/*
 * Fills gaps in a page of history drafts from transaction receipts. Candidates are chosen from the
 * drafts and their receipts fetched through a pool; addReceipts then merges the answers, where
 * completeCall amends calls already listed and draftTransfer makes drafts for transfers that no
 * list showed. The given arrays and drafts are not altered in place.
 */
import { type Network, TxStatus } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import type { TxDraft } from '../sources/types';
import type { KnownErc20Tokens } from './knownErc20Tokens';
import { mapPool } from './mapPool';
import { chooseReceiptCandidates, type ReceiptCandidate } from './receiptCandidates';
import {
  fetchReceiptEnrichment,
  type ReceiptEnrichment,
  type ReceiptTransfer,
} from './receiptEnrichment';
import { toEvmAddress } from './toEvmAddress';
import type { HistoryDrafts } from './types';

const RECEIPTS_AT_ONCE = 3;

interface EnrichmentQuery extends HistoryDrafts {
  network: Network;
  walletAddress: string;
  knownTokens: KnownErc20Tokens;
}

interface ReadReceipt extends ReceiptCandidate {
  receipt: ReceiptEnrichment;
}

/** Adds what only the receipts tell. Never rejects: without a receipt, drafts stay as they are. */
export async function enrichRemoteHistoryDrafts(query: EnrichmentQuery): Promise<HistoryDrafts> {
  const { network, walletAddress, nativeDrafts, tokenDrafts, knownTokens } = query;
  const wallet = toEvmAddress(walletAddress);
  if (!isEvm(network) || !wallet) return { nativeDrafts, tokenDrafts };
  const candidates = chooseReceiptCandidates({
    wallet,
    nativeDrafts,
    tokenDrafts,
    isKnownToken: (contract) => knownTokens.has(contract),
  });
  const answers = await mapPool(candidates, RECEIPTS_AT_ONCE, async (candidate) => {
    const hash = candidate.call.tx_hash;
    const { mode } = candidate;
    const receipt = await fetchReceiptEnrichment({ network, hash, wallet, mode, knownTokens });
    return receipt && { ...candidate, receipt };
  });
  // Candidates without a receipt are null here and drop out, so their calls keep what the service
  // said.
  return addReceipts(
    { nativeDrafts, tokenDrafts },
    answers.filter((answer) => answer !== null),
    wallet,
  );
}

function addReceipts(
  { nativeDrafts, tokenDrafts }: HistoryDrafts,
  reads: readonly ReadReceipt[],
  wallet: string,
): HistoryDrafts {
  // Keyed by hash, so every native draft of a transaction is completed, not just the candidate
  // call.
  const receipts = new Map(reads.map(({ call, receipt }) => [call.tx_hash, receipt]));
  // existingContracts keeps a listed token from showing twice: after a sale, the receipt adds what
  // came in but not the sale again.
  const extraDrafts = reads.flatMap(({ call, receipt, existingContracts }) =>
    receipt.transfers
      .filter(({ token }) => !existingContracts.has(token.address))
      .map((transfer) => draftTransfer(transfer, call, receipt, wallet)),
  );
  return {
    nativeDrafts: [
      ...nativeDrafts.map((draft) => completeCall(draft, receipts.get(draft.tx_hash))),
      ...extraDrafts.filter(({ ext }) => ext.token?.is_native),
    ],
    tokenDrafts: [...tokenDrafts, ...extraDrafts.filter(({ ext }) => !ext.token?.is_native)],
  };
}

function completeCall(draft: TxDraft, receipt: ReceiptEnrichment | undefined): TxDraft {
  if (!receipt) return draft;
  const { approve, fee, reverted } = receipt;
  // A fee from the service stays, and the receipt's fills only a gap. The status changes only for
  // a revert.
  return {
    ...draft,
    fee: draft.fee ?? fee ?? null,
    status: reverted ? TxStatus.FAILED : draft.status,
    ext: approve
      ? {
          ...draft.ext,
          type: 'approve',
          spender: approve.spender,
          token: { address: approve.tokenAddress, symbol: approve.symbol },
        }
      : draft.ext,
  };
}

function draftTransfer(
  { from, to, value, amount, token, transferId }: ReceiptTransfer,
  call: TxDraft,
  { fee }: ReceiptEnrichment,
  wallet: string,
): TxDraft {
  // The new draft takes fields such as hash and time from the call, but ext is built anew so that
  // none of the call's other details stick to the transfer. The direction rests on an exact
  // comparison, so from and wallet must be in the same letter case.
  const { source, blockNumber } = call.ext;
  return {
    ...call,
    from_address: from,
    to_address: to,
    value,
    fee: fee ?? null,
    ext: {
      source,
      direction: from === wallet ? 'outgoing' : 'incoming',
      blockNumber,
      type: 'token_transfer',
      transferId,
      amount,
      token,
    },
  };
}
