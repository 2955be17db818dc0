/*
 * Talks to the funding service for one platform account. Each call goes through `request`, which
 * sets the path and the HTTP method, and answers are parsed before they are returned, except for
 * the preflight's, which stays unknown until a permit is made from it. Calls about one transfer
 * also insist that the returned record has the number that was asked for.
 */
import type { Hex } from 'viem';
import { walletCoreRequest } from '@/api/wallet-core/request';
import {
  invalidResponse,
  type PlatformUSDTFundingDirection,
  type PlatformUSDTFundingPage,
  type PlatformUSDTFundingPreview,
  type PlatformUSDTFundingRecord,
  parsePlatformUSDTFundingPage,
  parsePlatformUSDTFundingPreview,
  parsePlatformUSDTFundingRecord,
} from './platformUSDTFundingRecords';

const PATH = '/tessamund/ticket-market/usdt-funding';

/** Whose platform account is asked about. */
export interface PlatformUSDTFundingAccess {
  baseUrl: string;
  accessToken: string;
  /** Throws once the answer is of no use any more. */
  requireCurrent: () => void;
}

/** Who moves the money. */
export interface PlatformUSDTFundingScope extends PlatformUSDTFundingAccess {
  address: string;
  userId: number;
  accountId: string;
  walletId: string;
}

/**
 * To try again after a lost answer, send the same key: with a new one the service would see a
 * second request.
 */
export interface PlatformUSDTFundingRequest {
  /** The service acts once for each. */
  idempotencyKey: string;
  direction: PlatformUSDTFundingDirection;
  amount: string;
}

/** The transaction that a deposit will send, as the service checks it. */
export interface PlatformUSDTDepositTransaction {
  chainId: string;
  from: string;
  to: string;
  data: Hex;
  /**
   * A text, because JSON cannot carry a bigint. It is zero since the deposit moves tokens through
   * `data`, not the chain's own coin.
   */
  value: '0x0';
  /** Of the record. */
  amount: string;
}

export async function fetchPlatformUSDTFunding(
  access: PlatformUSDTFundingAccess,
): Promise<PlatformUSDTFundingPreview> {
  return parsePlatformUSDTFundingPreview(await request(access, ''));
}

export async function createPlatformUSDTFunding(
  access: PlatformUSDTFundingAccess,
  { idempotencyKey, direction, amount }: PlatformUSDTFundingRequest,
): Promise<PlatformUSDTFundingRecord> {
  // The fields are picked one by one, so extra properties on the caller's object do not reach the
  // service.
  const answer = await request(access, '/requests', { idempotencyKey, direction, amount });
  return parsePlatformUSDTFundingRecord(answer);
}

export async function fetchPlatformUSDTFundingRecord(
  access: PlatformUSDTFundingAccess,
  transferNo: string,
): Promise<PlatformUSDTFundingRecord> {
  return parseRecordOf(transferNo, await request(access, requestPath(transferNo)));
}

/** The answer is for `platformUSDTDepositPermit`. */
export function preflightPlatformUSDTDeposit(
  access: PlatformUSDTFundingAccess,
  transferNo: string,
  transaction: PlatformUSDTDepositTransaction,
): Promise<unknown> {
  return request(access, `${requestPath(transferNo)}/preflight`, transaction);
}

/** Tells the service which transaction to look for: before that, nothing may be sent. */
export async function bindPlatformUSDTDeposit(
  access: PlatformUSDTFundingAccess,
  transferNo: string,
  txHash: Hex,
): Promise<PlatformUSDTFundingRecord> {
  const answer = await request(access, `${requestPath(transferNo)}/bind-tx`, { txHash });
  return parseRecordOf(transferNo, answer);
}

export async function fetchPlatformUSDTFundingPage(
  access: PlatformUSDTFundingAccess,
  page: number,
): Promise<PlatformUSDTFundingPage> {
  // The page goes to the parser as well, which refuses an answer for a different page.
  return parsePlatformUSDTFundingPage(await request(access, `/records?page=${page}`), page);
}

function requestPath(transferNo: string): string {
  return `/requests/${encodeURIComponent(transferNo)}`;
}

function parseRecordOf(transferNo: string, answer: unknown): PlatformUSDTFundingRecord {
  const record = parsePlatformUSDTFundingRecord(answer);
  // A well-formed record of another transfer must not pass: the caller would go on with the wrong
  // amount or receiver.
  if (record.transferNo !== transferNo) throw invalidResponse();
  return record;
}

function request(
  { baseUrl, accessToken, requireCurrent }: PlatformUSDTFundingAccess,
  path: string,
  body?: object,
): Promise<unknown> {
  // The presence of a body decides, so even an empty object is sent as a POST.
  const method = body ? 'POST' : 'GET';
  return walletCoreRequest(PATH + path, { method, body, baseUrl, accessToken, requireCurrent });
}
