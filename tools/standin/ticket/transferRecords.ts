/*
 * Describes a USDT transfer between a wallet and a funds account and shapes it into the record for
 * clients. The internal key and the account stay out of the record, and the details of the payment
 * token are merged into it.
 */
import { getAddress } from 'viem';
import { PAYMENT_TOKEN, type PaidOrder } from './OrderPayments';
import type { TicketAccount } from './TicketAccount';
import { toTicketTime } from './ticketTime';

export type TransferStatus =
  | 'awaiting_payment'
  | 'preflight_ready'
  | 'submitted'
  | 'payout_queued'
  | 'completed'
  | 'cancelled'
  | 'failed'
  | 'review_required';

/** USDT on its way between a wallet and its funds account. */
export type UsdtTransfer = PaidOrder & {
  account: TicketAccount;
  key: string;
  direction: 'deposit' | 'withdrawal';
  /** The amount as it was asked for. */
  text: string;
  status: TransferStatus;
  createdAt: number;
  submittedAt: number | null;
  completedAt: number | null;
};

const CONFIGURATION = '1f0e2d3c4b5a6978';

/**
 * The amount goes out as the text that was asked for, so its spelling is kept. `getAddress` writes
 * the wallet address in its checksummed form and throws if it isn't an address.
 */
export function toTransferRecord(transfer: UsdtTransfer) {
  const { number, direction, text, status, payer, receiver, txHash } = transfer;
  // Moments that haven't come yet stay null instead of being formatted.
  const { createdAt, submittedAt, completedAt } = transfer;
  return {
    transferNo: number,
    direction,
    amount: text,
    status,
    walletAddress: getAddress(payer),
    receiverAddress: receiver,
    ...describePaymentToken(),
    txHash,
    createdAt: toTicketTime(createdAt),
    submittedAt: submittedAt && toTicketTime(submittedAt),
    completedAt: completedAt && toTicketTime(completedAt),
  };
}

export function describePaymentToken() {
  const { chainId, address, decimals } = PAYMENT_TOKEN;
  return {
    chainId: String(chainId),
    tokenAddress: address,
    tokenDecimals: decimals,
    configurationVersion: CONFIGURATION,
  };
}
