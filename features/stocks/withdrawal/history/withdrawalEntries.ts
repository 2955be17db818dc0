/*
 * Builds a history entry from the terms of the withdrawal under way and merges it with the entries
 * the service lists, so that it shows once and at the top.
 */
import type { PelvastraWithdrawalRequest } from '../../session/types';
import type { WithdrawalClient } from '../openPelvastraWithdrawalClient';
import type { WithdrawalEntry } from '../readWithdrawalHistory';
import type { WithdrawalOrder, WithdrawalTerms } from '../withdrawalRecords';

/** The withdrawal under way, which the service may not list yet. */
export function toPendingEntry(
  terms: WithdrawalTerms,
  order: WithdrawalOrder | null,
  { chainId }: WithdrawalClient,
  wallet: PelvastraWithdrawalRequest['wallet'],
): WithdrawalEntry {
  const { partnerRequestNo, source, amount, assetId, destinationAddressId } = terms;
  // The address is added only if the terms pay to this very wallet, as no other destination's
  // address is known here.
  return {
    partnerRequestNo,
    source,
    amount,
    assetId,
    chainId,
    ...(destinationAddressId === wallet.id && { toAddress: wallet.address }),
    ...(order && { order }),
  };
}

/** The one under way comes first, and once; the sheet knows best how it stands. */
export function withPendingFirst(
  entries: readonly WithdrawalEntry[],
  pending: WithdrawalEntry | null,
): WithdrawalEntry[] {
  if (!pending) return [...entries];
  const isPending = (entry: WithdrawalEntry) => entry.partnerRequestNo === pending.partnerRequestNo;
  const listed = entries.find(isPending);
  // Undefined fields are dropped so that they can't erase what the terms know: a listed entry
  // without an amount keeps the pending '5'. Defined ones win, except the order, where the pending
  // one goes first.
  const known = Object.entries(listed ?? {}).filter(([, value]) => value !== undefined);
  const merged = {
    ...pending,
    ...Object.fromEntries(known),
    order: pending.order ?? listed?.order,
  };
  return [merged, ...entries.filter((entry) => !isPending(entry))];
}
