import type { Hex } from 'viem';
import { captureError } from '@/api/log/captureError';
import { isServiceRefusal, WalletCoreApiError } from '@/api/wallet-core/errors';
import { readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { DepositDraft, DepositPayment } from './depositRecords';
import {
  type DepositScope,
  type DepositSession,
  isNotYetKnown,
  prepareDeposit,
} from './prepareDeposit';
import { forgetUnreportedDeposit, listUnreportedDeposits } from './unreportedDeposits';

interface SentDeposit {
  draft: DepositDraft;
  payment: DepositPayment;
  txHash: Hex;
}

/** Tells the service of a payment, and forgets it once the service has heard. Never fails. */
export async function reportDeposit(
  scope: DepositScope,
  session: DepositSession,
  { draft, payment, txHash }: SentDeposit,
): Promise<void> {
  try {
    await session.reportBroadcast(draft, payment, txHash);
    forgetUnreportedDeposit(scope, txHash);
  } catch (error) {
    if (isServiceRefusal(error) && !isNotYetKnown(error)) forgetUnreportedDeposit(scope, txHash);
    const { code, requestId } = error instanceof WalletCoreApiError ? error : {};
    captureError(new Error('PELVASTRA_DEPOSIT_REPORT_FAILED'), {
      operation: 'pelvastra_deposit_report',
      code,
      requestId,
    });
  }
}

/** Makes up for reports that an earlier visit owes: the app ended, or the chain took its time. */
export async function reportEarlierDeposits(scope: DepositScope): Promise<void> {
  const owed = listUnreportedDeposits(scope);
  if (owed.length === 0) return;
  const session = await prepareDeposit(scope);
  for (const { draft, txHash } of owed) {
    const payment = await session.query(draft);
    const { network } = payment.network;
    const standing = await readPaymentStanding({ ...scope, network }, txHash);
    if (standing === 'sent') await reportDeposit(scope, session, { draft, payment, txHash });
    // It can't be mined any more: there is nothing to tell.
    if (standing === 'overtaken') forgetUnreportedDeposit(scope, txHash);
  }
}
