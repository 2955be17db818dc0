/*
 * Turns the service's estimate into the networks, the user's code and the sum that can be
 * withdrawn. The source in the hint decides which part of the answer is read: the funding part,
 * always in USDT, or the pledge part, in the account's own currency. Both give the same two
 * fields, so that callers needn't tell them apart. One unfit field rejects the whole estimate.
 */
import { isRecord } from '@/api/isRecord';
import { isShortCode } from '../launch/answerForms';
import type { StockWithdrawalHint } from './withdrawalHint';
import { invalidWithdrawal, isAmount, optionalField } from './withdrawalRecords';

export interface WithdrawalNetwork {
  assetId: 'USDT';
  chainId: string;
  /** The service's name of it. */
  blockchain: string;
  /** Without them nothing can be paid out there. */
  decimals?: number;
  fee?: string;
}

export interface WithdrawalEstimate {
  networks: WithdrawalNetwork[];
  /** The user's at the stock service. */
  userCode: string;
  /** The USDT that the asked amount of a securities account gives. */
  amount?: string;
  available: string;
  /** Of what is available: "USDT" or a securities account's currency. */
  unit: string;
}

/**
 * Only the part for the asked source is checked; the other may be missing or malformed without
 * effect.
 */
export function readWithdrawalEstimate(
  value: unknown,
  { source }: StockWithdrawalHint,
  chainId: string,
): WithdrawalEstimate {
  if (!isRecord(value) || !Array.isArray(value.networks) || !isShortCode(value.userCode)) {
    throw invalidWithdrawal();
  }
  return {
    networks: value.networks.map((network) => readNetwork(network, chainId)),
    userCode: value.userCode,
    amount: optionalField(value.amount, isAmount),
    ...(source === 'FUNDING' ? readFunding(value.funding) : readPledge(value.pledge)),
  };
}

function readNetwork(value: unknown, chainId: string): WithdrawalNetwork {
  if (!isRecord(value)) throw invalidWithdrawal();
  const { assetId, blockchain } = value;
  // A network on another chain or with another asset isn't skipped: it makes the whole estimate
  // invalid, even if the others fit.
  if (assetId !== 'USDT' || value.chainId !== chainId || !isShortCode(blockchain)) {
    throw invalidWithdrawal();
  }
  return {
    assetId,
    chainId,
    blockchain,
    decimals: optionalField(value.decimals, isDecimals),
    fee: optionalField(value.withdrawFee, isAmount),
  };
}

function readFunding(value: unknown): { available: string; unit: string } {
  if (!isRecord(value) || !isAmount(value.fundingWithdrawable)) throw invalidWithdrawal();
  return { available: value.fundingWithdrawable, unit: 'USDT' };
}

function readPledge(value: unknown): { available: string; unit: string } {
  const isSound =
    isRecord(value) &&
    value.withdrawAssetId === 'USDT' &&
    isAmount(value.withdrawableAmount) &&
    isShortCode(value.fiatCurrency);
  if (!isSound) throw invalidWithdrawal();
  // Both are strings by now, so String() changes nothing but their static type.
  return { available: String(value.withdrawableAmount), unit: String(value.fiatCurrency) };
}

/**
 * Whole numbers from 0 to 36: 18 fits, while 37, 1.5 and the text "18" make `optionalField` throw.
 */
function isDecimals(value: unknown): value is number {
  return typeof value === 'number' && Number.isInteger(value) && value >= 0 && value <= 36;
}
