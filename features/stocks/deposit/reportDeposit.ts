import type { Hex } from 'viem';
import { captureError } from '@/api/log/captureError';
import { isServiceRefusal, WalletCoreApiError } from '@/api/wallet-core/errors';
import { createQueue } from '@/platform/queue/createQueue';
import { readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import { announceSentDeposit } from './announceSentDeposit';
import type { DepositPayment } from './depositRecords';
import { type DepositTransfer, findDepositTransfer } from './findDepositTransfer';
import {
  type DepositScope,
  type DepositSession,
  isNotYetKnown,
  prepareDeposit,
} from './prepareDeposit';
import {
  forgetUnreportedDeposit,
  listUnreportedDeposits,
  type UnreportedDeposit,
} from './unreportedDeposits';

interface SentDeposit extends UnreportedDeposit {
  payment: DepositPayment;
}

/** The page may ask for a look while another one still runs. */
const inTurn = createQueue();
/** A payment's end brings a look, and its own report at the same time. */
const beingReported = new Set<Hex>();
/** A failure that each look meets again is captured once. */
const capturedFailures = new Set<string>();

/**
 * Tells the owner and the service of a payment, and forgets it once both have heard. Never fails.
 * `transfer` is what the chain has: one that was sped up goes by another hash than the one remembered.
 */
export async function reportDeposit(
  scope: DepositScope,
  session: DepositSession,
  sent: SentDeposit,
  transfer: DepositTransfer = { txHash: sent.txHash, hasFailed: false },
): Promise<void> {
  const { draft, payment, txHash } = sent;
  const tellOwner = () => transfer.hasFailed || announceSentDeposit(txHash);
  beingReported.add(txHash);
  try {
    tellOwner();
    await session.reportBroadcast(draft, payment, transfer.txHash);
    // Whoever was away meanwhile hears of it now, or at the next look.
    if (tellOwner()) forgetUnreportedDeposit(scope, txHash);
  } catch (error) {
    tellFailure(scope, sent, error);
  } finally {
    beingReported.delete(txHash);
  }
}

/** Makes up for reports that an earlier visit owes: the app ended, or the chain took its time. */
export function reportEarlierDeposits(scope: DepositScope): Promise<void> {
  return inTurn(() => reportOwed(scope));
}

async function reportOwed(scope: DepositScope): Promise<void> {
  if (listUnreportedDeposits(scope).length === 0) return;
  const session = await prepareDeposit(scope);
  for (const deposit of listUnreportedDeposits(scope)) {
    if (beingReported.has(deposit.txHash)) continue;
    // One that can't be told of must not keep the others from being reported.
    await reportEarlier(scope, session, deposit).catch((error) =>
      tellFailure(scope, deposit, error),
    );
  }
}

async function reportEarlier(
  scope: DepositScope,
  session: DepositSession,
  { draft, txHash }: UnreportedDeposit,
): Promise<void> {
  const payment = await session.query(draft);
  const transfer = await findDepositTransfer(scope, payment, txHash);
  scope.requireCurrent();
  if (transfer) return reportDeposit(scope, session, { draft, payment, txHash }, transfer);
  const { network } = payment.network;
  const standing = await readPaymentStanding({ ...scope, network }, txHash);
  // It can't be mined any more: there is nothing to tell.
  if (standing === 'overtaken') forgetUnreportedDeposit(scope, txHash);
}

/** What the service has refused for good, it isn't told again. */
function tellFailure(scope: DepositScope, { txHash }: UnreportedDeposit, error: unknown): void {
  // It holds to another hash: the one from before a speed-up.
  const isMismatch = error instanceof Error && error.message === 'PELVASTRA_DEPOSIT_TX_MISMATCH';
  const isRefused = isServiceRefusal(error) && !isNotYetKnown(error);
  if (isMismatch || isRefused) forgetUnreportedDeposit(scope, txHash);
  const { code, requestId } = error instanceof WalletCoreApiError ? error : {};
  const failure = `${txHash} ${code}`;
  if (capturedFailures.has(failure)) return;
  capturedFailures.add(failure);
  captureError(new Error('PELVASTRA_DEPOSIT_REPORT_FAILED'), {
    operation: 'pelvastra_deposit_report',
    code,
    requestId,
  });
}
