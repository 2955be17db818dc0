import type { Hex } from 'viem';
import { restoreSavedTicketFundsSession } from '@/payments/funds/restoreSavedTicketFundsSession';
import { recordSentPayment } from '@/payments/sent/recordSentPayment';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { DepositPayment } from './depositRecords';
import type { DepositScope } from './prepareDeposit';

/** The sign-in that orders paid from this address are kept under; there need not be one. */
export async function restoreFunding({
  baseUrl,
  address,
  requireCurrent,
}: DepositScope): Promise<EvmRecoveryScope['funding']> {
  const session = await restoreSavedTicketFundsSession({ baseUrl, address, requireCurrent });
  return session
    ? { baseUrl, userId: session.userId, accessToken: session.accessToken }
    : undefined;
}

/** Without its row in the history, later sends from the address would be held up. */
export async function recordDeposit(
  { walletId, accountId, address }: DepositScope,
  { payment, txHash, nonce }: { payment: DepositPayment; txHash: Hex; nonce?: number },
  enqueueTask: TaskManager['enqueueTask'],
): Promise<void> {
  const { network, recipient, order } = payment;
  const { tokenContract, decimals } = network;
  await recordSentPayment(
    {
      walletId,
      accountId,
      address,
      network: network.network,
      txHash,
      receiver: recipient,
      token: { address: tokenContract, symbol: 'USDT', decimals },
      amount: order.amount,
      nonce,
    },
    enqueueTask,
  );
}
