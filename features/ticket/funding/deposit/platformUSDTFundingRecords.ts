/*
 * Turns unknown answers of the funding service into typed previews, records and pages, or throws.
 * Nothing is repaired: a wrong field fails the whole answer, and one bad record fails its page.
 * Results are built field by field, so unknown fields are dropped, and each parser shares the same
 * checks for tokens and addresses.
 */
import BigNumber from 'bignumber.js';
import type { Address, Hex } from 'viem';
import { parsePayableAddress } from '@/wallet/order-payments/parsePayableAddress';
import { ticketAmount, ticketRecord, ticketTime } from '../../ticketValues';

/**
 * Has to match the service's page size, because only a page with exactly this many records may
 * name a next one.
 */
const PAGE_SIZE = 20;
const DIRECTIONS = ['deposit', 'withdrawal'] as const;
/**
 * Serves both as the run-time check and as the source of the type below, so a new status is added
 * here alone. An unlisted one makes its record, and the page around it, fail.
 */
const STATUSES = [
  'awaiting_payment',
  'preflight_ready',
  'submitted',
  'payout_queued',
  'completed',
  'cancelled',
  'failed',
  'review_required',
] as const;

export type PlatformUSDTFundingDirection = (typeof DIRECTIONS)[number];
export type PlatformUSDTFundingStatus = (typeof STATUSES)[number];

/** The token that moves between the wallet and the platform account. */
export interface PlatformUSDTFundingToken {
  /** A decimal text. */
  chainId: string;
  tokenAddress: Address;
  tokenDecimals: number;
  /** Changes with every setting that a payment depends on. */
  configurationVersion: string;
}

export interface PlatformUSDTFundingPreview extends PlatformUSDTFundingToken {
  depositEnabled: boolean;
  withdrawalEnabled: boolean;
  /** Null while deposits are off. */
  depositAddress: Address | null;
  /**
   * More than zero, unlike `platformAvailable`, which may be "0".
   */
  withdrawMinimum: string;
  platformAvailable: string;
}

/** One request to move USDT, as the service keeps it. */
export interface PlatformUSDTFundingRecord extends PlatformUSDTFundingToken {
  transferNo: string;
  direction: PlatformUSDTFundingDirection;
  /**
   * A decimal text in whole tokens, not in base units: "1.5" with six decimals stands for
   * 1,500,000 units.
   */
  amount: string;
  status: PlatformUSDTFundingStatus;
  /** The user's wallet: it sends a deposit, or receives a withdrawal. */
  walletAddress: Address;
  /** Receives a deposit. */
  receiverAddress: Address;
  txHash: Hex | null;
  createdAt: string;
  submittedAt: string | null;
  completedAt: string | null;
}

export interface PlatformUSDTFundingPage {
  page: number;
  nextPage: number | null;
  items: PlatformUSDTFundingRecord[];
}

export function parsePlatformUSDTFundingPreview(value: unknown): PlatformUSDTFundingPreview {
  const preview = ticketRecord(value);
  const { depositEnabled, withdrawalEnabled } = preview;
  if (typeof depositEnabled !== 'boolean' || typeof withdrawalEnabled !== 'boolean') {
    throw invalidResponse();
  }
  const hasDepositAddress = preview.depositAddress !== undefined;
  // The flag and the address have to agree: an address while deposits are off is refused just like
  // deposits without an address. A null address counts as present here.
  if (depositEnabled !== hasDepositAddress) throw invalidResponse();
  return {
    depositEnabled,
    withdrawalEnabled,
    ...parseToken(preview),
    depositAddress: hasDepositAddress ? parseAddress(preview.depositAddress) : null,
    withdrawMinimum: ticketAmount(preview.withdrawMinimum, true),
    platformAvailable: ticketAmount(preview.platformAvailable),
  };
}

export function parsePlatformUSDTFundingRecord(value: unknown): PlatformUSDTFundingRecord {
  const record = ticketRecord(value);
  const { transferNo } = record;
  // The letters UF, 17 digits and three capitals, with nothing before or after:
  // UF00000000000000001ABC passes and UF1 does not.
  if (typeof transferNo !== 'string' || !/^UF\d{17}[A-Z]{3}$/.test(transferNo)) {
    throw invalidResponse();
  }
  const token = parseToken(record);
  const amount = ticketAmount(record.amount, true);
  // Trailing zeros do not count, so "1.500000000" has one decimal place and fits a token with six,
  // while "1.1234567" has seven and is refused. BigNumber gives null for a value that is not
  // finite, hence the fallback.
  const decimalPlaces = BigNumber(amount).decimalPlaces() ?? 0;
  if (decimalPlaces > token.tokenDecimals) throw invalidResponse();
  return {
    transferNo,
    direction: parseOneOf(DIRECTIONS, record.direction),
    amount,
    status: parseOneOf(STATUSES, record.status),
    walletAddress: parseAddress(record.walletAddress),
    receiverAddress: parseAddress(record.receiverAddress),
    ...token,
    txHash: record.txHash == null ? null : parseHash(record.txHash),
    createdAt: ticketTime(record.createdAt),
    submittedAt: record.submittedAt == null ? null : ticketTime(record.submittedAt),
    completedAt: record.completedAt == null ? null : ticketTime(record.completedAt),
  };
}

export function parsePlatformUSDTFundingPage(
  value: unknown,
  page: number,
): PlatformUSDTFundingPage {
  const answer = ticketRecord(value);
  const { items, nextPage } = answer;
  if (answer.page !== page || !Array.isArray(items) || items.length > PAGE_SIZE) {
    throw invalidResponse();
  }
  // After a full page 2 only 3 is accepted as the next page. With 19 records, or with any other
  // number, `nextPage` has to be null; leaving it out is refused too.
  const isFollowed = nextPage === page + 1 && items.length === PAGE_SIZE;
  if (nextPage !== null && !isFollowed) throw invalidResponse();
  const records = items.map(parsePlatformUSDTFundingRecord);
  // A set keeps each number once, so it is smaller than the list as soon as a transfer appears
  // twice.
  if (new Set(records.map(({ transferNo }) => transferNo)).size < records.length) {
    throw invalidResponse();
  }
  return { page, nextPage: isFollowed ? page + 1 : null, items: records };
}

/**
 * Exported for the client, which throws the same error when an answer belongs to another transfer.
 */
export function invalidResponse(): Error {
  return new Error('Invalid Ticket USDT funding response');
}

/**
 * The chain id must be a text without leading zeros. Its 20 digits can exceed what a number holds
 * exactly, so code that converts it has to check the range itself, as `requireDepositChain` does.
 */
function parseToken(value: Record<string, unknown>): PlatformUSDTFundingToken {
  const { chainId, tokenDecimals, configurationVersion } = value;
  const isValid =
    typeof chainId === 'string' &&
    /^[1-9]\d{0,19}$/.test(chainId) &&
    typeof tokenDecimals === 'number' &&
    Number.isInteger(tokenDecimals) &&
    tokenDecimals >= 0 &&
    tokenDecimals <= 36 &&
    typeof configurationVersion === 'string' &&
    /^[\da-f]{16}$/.test(configurationVersion);
  if (!isValid) throw invalidResponse();
  const tokenAddress = parseAddress(value.tokenAddress);
  return { chainId, tokenAddress, tokenDecimals, configurationVersion };
}

function parseAddress(value: unknown): Address {
  const address = parsePayableAddress(value);
  if (!address) throw invalidResponse();
  return address;
}

function parseHash(value: unknown): Hex {
  // Capitals are refused, so that one transaction has one spelling and hashes can be compared as
  // plain texts.
  if (typeof value !== 'string' || !/^0x[\da-f]{64}$/.test(value)) throw invalidResponse();
  return value as Hex;
}

function parseOneOf<Text extends string>(texts: readonly Text[], value: unknown): Text {
  // Returns the known text rather than the input, which gives the narrow type without a cast. The
  // match is exact, capitals included.
  const text = texts.find((known) => known === value);
  if (text === undefined) throw invalidResponse();
  return text;
}
