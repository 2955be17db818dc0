/*
 * Defines the order and the terms of a withdrawal and the checks that turn unknown values into
 * them. The small checks for amounts, patterns and optional fields are shared by the readers of
 * whole records, which throw one and the same error for whatever doesn't fit. They build new
 * objects from the checked fields, so unknown extra fields are dropped. `stockWithdrawalOutcome`
 * then reduces the two statuses of an order to one of three outcomes.
 */
import { isRecord } from '@/api/isRecord';
import { isShortCode } from '../launch/answerForms';
import { readStockWithdrawalHint, type StockWithdrawalHint } from './withdrawalHint';

/**
 * Plain digits with an optional fraction, up to 70 on either side of the point. "0" and "007.50"
 * fit; ".5", "1.", "-1" and "1e3" don't.
 */
const AMOUNT = /^\d{1,70}(?:\.\d{1,70})?$/;
/**
 * From 0 to 999 without leading zeros: "5" fits, "05" and "1000" don't.
 */
const WITHDRAW_STATUS = /^(?:0|[1-9]\d{0,2})$/;
const TX_HASH = /^0x[\da-f]{64}$/i;

const STATUSES = [
  'PROCESSING',
  'PENDING_PLEDGE',
  'WAITING_UNLOCK',
  'SUBMITTED',
  'PLEDGE_FAILED',
  'WITHDRAW_FAILED',
] as const;
export type WithdrawalStatus = (typeof STATUSES)[number];

export interface WithdrawalOrder {
  /** What the service knows the withdrawal by; made on this device. */
  partnerRequestNo: string;
  status: WithdrawalStatus;
  operationNo: string;
  withdrawOrderNo?: string;
  /** Of the payout, once the order is submitted. */
  withdrawStatus?: number;
  txHash?: string;
  errorCode?: string;
}

/** What the user has agreed to; the fields keep their order, which the service signs for. */
export interface WithdrawalTerms {
  source: StockWithdrawalHint['source'];
  contractNo?: string;
  destinationAddressId: string;
  partnerRequestNo: string;
  userCode: string;
  /** The USDT to be paid out. */
  amount: string;
  assetId: 'USDT';
  blockchain: string;
  /** What a securities account releases, in its own currency. */
  pledgeAmount?: string;
}

export type WithdrawalOutcome = 'complete' | 'failed' | 'pending';

/**
 * The payout's status counts only once the order is submitted: PROCESSING with status 5 is still
 * pending. A submitted order without a status, or with one other than 5, 6 and 7, is pending too.
 */
export function stockWithdrawalOutcome({
  status,
  withdrawStatus,
}: WithdrawalOrder): WithdrawalOutcome {
  if (status === 'PLEDGE_FAILED' || status === 'WITHDRAW_FAILED') return 'failed';
  if (status !== 'SUBMITTED') return 'pending';
  if (withdrawStatus === 5) return 'complete';
  return withdrawStatus === 6 || withdrawStatus === 7 ? 'failed' : 'pending';
}

export function invalidWithdrawal(): Error {
  return new Error('PELVASTRA_WITHDRAWAL_RESPONSE_INVALID');
}

export function isAmount(value: unknown): value is string {
  return typeof value === 'string' && AMOUNT.test(value);
}

/** A field that is there must fit; null is no absence. */
export function optionalField<Value>(
  value: unknown,
  fits: (sent: unknown) => sent is Value,
): Value | undefined {
  if (value === undefined || fits(value)) return value;
  throw invalidWithdrawal();
}

export function readWithdrawalOrder(value: unknown, requestNo: string): WithdrawalOrder {
  if (!isRecord(value)) throw invalidWithdrawal();
  // An unknown status throws and isn't taken as pending.
  const status = STATUSES.find((known) => known === value.status);
  const { partnerRequestNo, operationNo } = value;
  if (!status || partnerRequestNo !== requestNo || !isShortCode(operationNo)) {
    throw invalidWithdrawal();
  }
  // It comes as text and leaves as a number: "5" becomes 5, while a 5 sent as a number throws. An
  // order must therefore have its status turned back into text before it is stored and read again.
  const withdrawStatus = optionalField(value.withdrawStatus, matching(WITHDRAW_STATUS));
  return {
    partnerRequestNo: requestNo,
    status,
    operationNo,
    withdrawOrderNo: optionalField(value.withdrawOrderNo, isShortCode),
    withdrawStatus: withdrawStatus === undefined ? undefined : Number(withdrawStatus),
    txHash: optionalField(value.txHash, matching(TX_HASH)),
    errorCode: optionalField(value.errorCode, isShortCode),
  };
}

export function readWithdrawalTerms(value: unknown): WithdrawalTerms {
  if (!isRecord(value)) throw invalidWithdrawal();
  const { source, contractNo, destinationAddressId, partnerRequestNo, userCode } = value;
  const { amount, assetId, blockchain, pledgeAmount } = value;
  // The hint's reader counts the keys, so an undefined `contractNo` has to be left out: with it, a
  // FUNDING source would have two fields and be refused.
  const hint = readStockWithdrawalHint({ source, ...(contractNo !== undefined && { contractNo }) });
  const isContract = hint?.source === 'CONTRACT';
  // The pledged amount goes with the source: a CONTRACT withdrawal must have one, a FUNDING
  // withdrawal must not.
  const isSound =
    hint !== null &&
    typeof destinationAddressId === 'string' &&
    isShortCode(partnerRequestNo) &&
    isShortCode(userCode) &&
    isAmount(amount) &&
    assetId === 'USDT' &&
    isShortCode(blockchain) &&
    (isContract ? isAmount(pledgeAmount) : pledgeAmount === undefined);
  if (!isSound) throw invalidWithdrawal();
  return {
    ...hint,
    destinationAddressId,
    partnerRequestNo,
    userCode,
    amount,
    assetId,
    blockchain,
    ...(isAmount(pledgeAmount) && { pledgeAmount }),
  };
}

/**
 * The patterns passed in have no global flag, so `test` keeps no position between calls and one
 * pattern can serve repeatedly.
 */
function matching(form: RegExp) {
  return (value: unknown): value is string => typeof value === 'string' && form.test(value);
}
