/*
 * Reads one page of past withdrawals and rejects it as a whole if an entry or the paging doesn't
 * add up. An entry comes in two forms: with its source and all details, where the order may be
 * missing, or as a bare order with no details at all. The check for instants is shared with the
 * reading of challenges.
 */
import { isRecord } from '@/api/isRecord';
import { isEvmAddress, isServerId, isShortCode } from '../launch/answerForms';
import {
  invalidWithdrawal,
  isAmount,
  optionalField,
  readWithdrawalOrder,
  type WithdrawalOrder,
} from './withdrawalRecords';

const PAGE_SIZE = 20;
const INSTANT = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}(?:\.\d{1,9})?Z$/;
const DETAILS = ['assetId', 'chainId', 'blockchain', 'amount', 'toAddress', 'createdAt'];

/** One withdrawal, as far as the service or this device tells of it. */
export interface WithdrawalEntry {
  partnerRequestNo: string;
  order?: WithdrawalOrder;
  createdAt?: string;
  source?: 'FUNDING' | 'CONTRACT';
  assetId?: string;
  chainId?: string;
  amount?: string;
  toAddress?: string;
}

export interface WithdrawalHistoryPage {
  items: WithdrawalEntry[];
  nextCursor?: string;
}

export function readWithdrawalHistory(value: unknown, chainId: string): WithdrawalHistoryPage {
  if (!isRecord(value) || !Array.isArray(value.items)) throw invalidWithdrawal();
  const items = value.items.map((item) => readEntry(item, chainId));
  const nextCursor = optionalField(value.nextCursor, isServerId);
  // The request number identifies an entry, so a page that names one twice is refused.
  const isUnique = new Set(items.map((item) => item.partnerRequestNo)).size === items.length;
  const isFull = items.length === PAGE_SIZE;
  // A cursor is accepted only with a full page: 20 entries may come with or without one, 19 with a
  // cursor throw, and so do 21.
  if (!isUnique || items.length > PAGE_SIZE || (nextCursor && !isFull)) throw invalidWithdrawal();
  return { items, nextCursor };
}

/**
 * The pattern demands UTC with a final Z; the parse then drops what has the form but is no time,
 * such as month 13.
 */
export function isInstant(value: unknown): value is string {
  return typeof value === 'string' && INSTANT.test(value) && !Number.isNaN(Date.parse(value));
}

function readEntry(value: unknown, chainId: string): WithdrawalEntry {
  if (!isRecord(value) || !isShortCode(value.partnerRequestNo)) throw invalidWithdrawal();
  const { partnerRequestNo, source, createdAt, amount, toAddress, assetId } = value;
  const order =
    value.order === undefined ? undefined : readWithdrawalOrder(value.order, partnerRequestNo);
  if (source === undefined) {
    // Without a source an entry must have an order and none of the details; a half-filled one is
    // refused.
    const isBare = order && DETAILS.every((field) => value[field] === undefined);
    if (!isBare) throw invalidWithdrawal();
    return { partnerRequestNo, order };
  }
  const isSound =
    (source === 'FUNDING' || source === 'CONTRACT') &&
    assetId === 'USDT' &&
    value.chainId === chainId &&
    isEvmAddress(toAddress) &&
    isShortCode(value.blockchain) &&
    isInstant(createdAt) &&
    isAmount(amount);
  if (!isSound) throw invalidWithdrawal();
  return { partnerRequestNo, order, createdAt, source, assetId, chainId, amount, toAddress };
}
