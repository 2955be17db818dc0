import { captureError } from '@/api/log/captureError';
import { isServiceRefusal, WalletCoreApiError } from '@/api/wallet-core/errors';
import { readPaymentStanding } from '@/wallet/order-payments/paymentStanding';
import type { DepositPayment } from './depositRecords';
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

/** Tells the service of a payment, and forgets it once the service has heard. Never fails. */
export async function reportDeposit(
  scope: DepositScope,
  session: DepositSession,
  sent: SentDeposit,
): Promise<void> {
  const { draft, payment, txHash } = sent;
  try {
    await session.reportBroadcast(draft, payment, txHash);
    forgetUnreportedDeposit(scope, txHash);
  } catch (error) {
    tellFailure(scope, sent, error);
  }
}

/** Makes up for reports that an earlier visit owes: the app ended, or the chain took its time. */
export async function reportEarlierDeposits(scope: DepositScope): Promise<void> {
  const owed = listUnreportedDeposits(scope);
  if (owed.length === 0) return;
  const session = await prepareDeposit(scope);
  for (const deposit of owed) {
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
  const { network } = payment.network;
  const standing = await readPaymentStanding({ ...scope, network }, txHash);
  if (standing === 'sent') await reportDeposit(scope, session, { draft, payment, txHash });
  // It can't be mined any more: there is nothing to tell.
  if (standing === 'overtaken') forgetUnreportedDeposit(scope, txHash);
}

/** What the service has refused for good, it isn't told again. */
function tellFailure(scope: DepositScope, { txHash }: UnreportedDeposit, error: unknown): void {
  if (isServiceRefusal(error) && !isNotYetKnown(error)) forgetUnreportedDeposit(scope, txHash);
  const { code, requestId } = error instanceof WalletCoreApiError ? error : {};
  captureError(new Error('PELVASTRA_DEPOSIT_REPORT_FAILED'), {
    operation: 'pelvastra_deposit_report',
    code,
    requestId,
  });
}
