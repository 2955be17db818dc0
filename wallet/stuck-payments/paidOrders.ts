/*
 * Asks two services, one for box orders and one for USDT deposits, which payments they still look
 * for on chain, and tells them of signed replacements. The exported calls pick a service
 * description and then share one path for reading and one for registering, so the services differ
 * just in paths, number field and error code. Both paths go through request, which checks the
 * session around the network call. Answers are then parsed field by field, and one malformed entry
 * fails the whole answer.
 */
import { type Address, getAddress, type Hex } from 'viem';
import { isRecord } from '@/api/isRecord';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { isTransactionHash } from './nodeRecords';
import type { EvmRecoveryScope } from './recoveryScope';
import type { RecoveryAction } from './recoveryTransaction';

/**
 * Upper bounds for one answer. A longer list is refused as invalid, not cut to size.
 */
const MAX_ITEMS = 50;
const MAX_REPLACEMENTS = 1000;

/** The funds session of an address. */
export type PaidOrderScope = NonNullable<EvmRecoveryScope['funding']> &
  Pick<EvmRecoveryScope, 'address' | 'requireCurrent'>;

/** Each service has its own name for an order's number. */
interface OrderNumber {
  /** Of a box order. */
  orderNo?: string;
  /** Of a USDT deposit. */
  transferNo?: string;
}

/** A payment that its service still looks for on chain. */
export interface PaidOrderPendingItem extends OrderNumber {
  txHash: Hex;
  chainId: number;
  walletAddress: Address;
}

export interface PaidOrderReplacement extends PaidOrderPendingItem {
  originalTxHash: Hex;
  action: RecoveryAction;
  nonce: number;
  /**
   * Kept as the service sent it: any text passes, even an empty one.
   */
  status: string;
}

export interface PaidOrderPendingList {
  items: PaidOrderPendingItem[];
  replacements: PaidOrderReplacement[];
  /** The service holds more than it returned. */
  hasMore: boolean;
}

export interface ReplacementBody {
  originalTxHash: Hex;
  /** The signed replacement. */
  rawTransaction: Hex;
  action: RecoveryAction;
}

interface PaidOrderService {
  pendingPath: string;
  replacementsPath: string;
  /**
   * The one field of OrderNumber that this service fills. The other stays absent.
   */
  numberName: keyof OrderNumber;
  invalidCode: string;
}

const GIFT: PaidOrderService = {
  pendingPath: '/tessamund/box/orders/payment-pending',
  replacementsPath: '/tessamund/box/orders/replacements',
  numberName: 'orderNo',
  invalidCode: 'RECOVERY_GIFT_RESPONSE_INVALID',
};

const FUNDING: PaidOrderService = {
  pendingPath: '/tessamund/ticket-market/usdt-funding/pending',
  replacementsPath: '/tessamund/ticket-market/usdt-funding/replacements',
  numberName: 'transferNo',
  invalidCode: 'RECOVERY_FUNDING_RESPONSE_INVALID',
};

/** Undefined without a funds session. */
export function toPaidOrderScope(scope: EvmRecoveryScope): PaidOrderScope | undefined {
  // The arrow calls requireCurrent on the scope itself, so it keeps its "this" when request later
  // takes it out of the object.
  const { funding, address } = scope;
  return funding && { ...funding, address, requireCurrent: () => scope.requireCurrent() };
}

/** Box orders whose payment isn't mined yet. */
export function fetchPendingGiftHashes(scope: PaidOrderScope) {
  return fetchPending(GIFT, scope);
}

/** USDT deposits whose payment isn't mined yet. */
export function fetchPendingFundingHashes(scope: PaidOrderScope) {
  return fetchPending(FUNDING, scope);
}

/** Lets the service follow a box order's payment to its replacement. */
export function registerGiftReplacement(scope: PaidOrderScope, body: ReplacementBody) {
  return registerReplacement(GIFT, scope, body);
}

/**
 * Takes the same path as a box order, but the result carries transferNo.
 */
export function registerFundingReplacement(scope: PaidOrderScope, body: ReplacementBody) {
  return registerReplacement(FUNDING, scope, body);
}

async function fetchPending(
  service: PaidOrderService,
  scope: PaidOrderScope,
): Promise<PaidOrderPendingList> {
  const data = await request(scope, service.pendingPath);
  // An answer that is no record leaves the fields undefined, so the check below refuses it too.
  const { items, replacements, hasMore } = isRecord(data) ? data : {};
  if (
    !Array.isArray(items) ||
    !Array.isArray(replacements) ||
    items.length > MAX_ITEMS ||
    replacements.length > MAX_REPLACEMENTS ||
    typeof hasMore !== 'boolean'
  ) {
    throw new Error(service.invalidCode);
  }
  // Entries of other addresses are dropped without an error, but after parsing: a malformed one
  // still fails the list. Since hasMore is passed on unchanged, both lists can be empty while it
  // is true.
  const isOwn = ({ walletAddress }: PaidOrderPendingItem) =>
    isSameHex(walletAddress, scope.address);
  return {
    items: items.map((item) => parseItem(service, item)).filter(isOwn),
    replacements: replacements.map((item) => parseReplacement(service, item)).filter(isOwn),
    hasMore,
  };
}

async function registerReplacement(
  service: PaidOrderService,
  scope: PaidOrderScope,
  body: ReplacementBody,
): Promise<{ txHash: Hex } & OrderNumber> {
  const data = await request(scope, service.replacementsPath, body);
  const { txHash } = isRecord(data) ? data : {};
  if (!isTransactionHash(txHash)) throw new Error(service.invalidCode);
  // An answer without the order's number throws as well. By then the service has answered, so a
  // failure here doesn't prove that nothing was registered.
  return { txHash: toLowerCase(txHash), ...parseNumber(service, data) };
}

async function request(
  { baseUrl, accessToken, userId, requireCurrent }: PaidOrderScope,
  path: string,
  body?: ReplacementBody,
): Promise<unknown> {
  // Checked before the token is sent and again after the wait, because the session can change
  // meanwhile. A late answer is then discarded.
  requireCurrent();
  // Box orders report a lacking login under this code too. User numbers such as 0, -1 or 1.5 are
  // refused before a request is made.
  if (!accessToken || !Number.isSafeInteger(userId) || userId <= 0) {
    throw new Error('RECOVERY_FUNDING_LOGIN_REQUIRED');
  }
  const data = await walletCoreRequest(path, {
    method: body ? 'POST' : 'GET',
    body,
    baseUrl,
    accessToken,
    privateBody: true,
    requireCurrent,
  });
  requireCurrent();
  return data;
}

function parseItem(service: PaidOrderService, value: unknown): PaidOrderPendingItem {
  const { txHash, chainId, walletAddress } = isRecord(value) ? value : {};
  const id = parseWholeNumber(chainId);
  // The test of id covers null and chain 0 alike. The address is known just to be text here;
  // getAddress below refuses what is no address and gives the checksum form.
  if (!isTransactionHash(txHash) || !id || typeof walletAddress !== 'string') {
    throw new Error(service.invalidCode);
  }
  return {
    ...parseNumber(service, value),
    txHash: toLowerCase(txHash),
    chainId: id,
    walletAddress: getAddress(walletAddress),
  };
}

function parseReplacement(service: PaidOrderService, value: unknown): PaidOrderReplacement {
  const { originalTxHash, action, nonce, status } = isRecord(value) ? value : {};
  // Compared with null below, since 0 is a valid nonce, unlike a chain id of 0.
  const usedNonce = parseWholeNumber(nonce);
  if (
    !isTransactionHash(originalTxHash) ||
    (action !== 'accelerate' && action !== 'cancel') ||
    usedNonce === null ||
    typeof status !== 'string'
  ) {
    throw new Error(service.invalidCode);
  }
  return {
    ...parseItem(service, value),
    originalTxHash: toLowerCase(originalTxHash),
    action,
    nonce: usedNonce,
    status,
  };
}

/**
 * For USDT deposits, a value with transferNo "7" gives { transferNo: "7" }. An empty text or a
 * plain number is refused.
 */
function parseNumber({ numberName, invalidCode }: PaidOrderService, value: unknown): OrderNumber {
  const number = isRecord(value) ? value[numberName] : undefined;
  if (typeof number !== 'string' || !number) throw new Error(invalidCode);
  return { [numberName]: number };
}

/** Some servers send numbers as texts. */
function parseWholeNumber(value: unknown): number | null {
  // The array test is needed because String([5]) is "5". So 56 and "56" both give 56, while -1,
  // 1.5, "0x38" and [56] give null, as do digits beyond the safe integers.
  const isDecimal = /^\d+$/.test(String(value)) && !Array.isArray(value);
  return isDecimal && Number.isSafeInteger(Number(value)) ? Number(value) : null;
}

/**
 * One letter case lets hashes be compared as plain strings.
 */
function toLowerCase(hash: Hex): Hex {
  return hash.toLowerCase() as Hex;
}
