import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { type OwnershipIdentity, ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import { isEvmAddress, isServerId } from '../launch/answerForms';
import { isPelvastraAuthorizationId, STOCK_TRADE_PASSWORD_RESET_ID } from './authorizationIds';

const REQUEST_NO = /^[\w-]{16,96}$/;
const CHAIN_ID = /^[1-9]\d{0,19}$/;
const ASSET = /^[A-Z][A-Z\d]{0,15}$/;
const AMOUNT = /^(?:0|[1-9]\d{0,35})(?:\.\d{1,18})?$/;
const ZERO_ADDRESS = `0x${'0'.repeat(40)}`;
const ACTIONS = ['withdraw', 'trade_password_set', 'trade_password_reset'] as const;

export interface AuthorizedWithdrawal {
  chainId: string;
  asset: string;
  tokenContract: string;
  amount: string;
  fee: string;
  toAddress: string;
}

/** What the stock service asks the wallet's owner to allow. */
export interface StockIntent {
  requestNo: string;
  externalUid: string;
  walletAddress: string;
  action: (typeof ACTIONS)[number];
  withdrawal?: AuthorizedWithdrawal;
}

export interface OwnershipChallenge {
  challengeId: string;
  message: string;
  /** In milliseconds since the epoch. */
  expiresAt: number;
}

export interface StockChallenge extends OwnershipChallenge {
  intent: StockIntent;
}

/** An operation of the stock account, described so that the owner signs what they have read. */
export function readPelvastraChallenge(
  answer: unknown,
  identity: OwnershipIdentity,
  requestId: string,
): StockChallenge {
  if (!isRecord(answer) || !isRecord(answer.authorization)) throw invalid();
  const { authorization } = answer;
  if (!isRecord(authorization.intent)) throw invalid();
  const { digest } = authorization;
  if (!isPelvastraAuthorizationId(digest)) throw invalid();
  const isAsked =
    authorization.requestId === requestId &&
    authorization.status === 'pending' &&
    isSameAddress(authorization.intent.walletAddress, identity.address);
  if (!isAsked) throw new Error('PELVASTRA_AUTHORIZATION_SCOPE_CHANGED');
  const until = readExpiry(authorization.expiresAt);
  const intent = readIntent(authorization.intent, identity.address);
  if (sha256Hex(JSON.stringify(intent)) !== digest) {
    throw new Error('PELVASTRA_AUTHORIZATION_DIGEST_MISMATCH');
  }
  const claim = {
    operation: `pelvastra-${intent.action}`,
    target: `pelvastra:${requestId}:${digest}`,
  };
  const challenge = readOwnershipChallenge(answer, identity, claim);
  return { ...challenge, intent, expiresAt: Math.min(until, challenge.expiresAt) };
}

export function readTradePasswordResetChallenge(
  answer: unknown,
  identity: OwnershipIdentity,
  resetId: string,
  externalUid: string,
): OwnershipChallenge {
  if (!STOCK_TRADE_PASSWORD_RESET_ID.test(resetId) || !isServerId(externalUid)) throw invalid();
  return readOwnershipChallenge(answer, identity, {
    operation: 'pelvastra-partner-trade-password-reset',
    target: `pelvastra:${sha256Hex(resetId)}:${sha256Hex(externalUid)}`,
  });
}

function readOwnershipChallenge(
  answer: unknown,
  identity: OwnershipIdentity,
  claim: { operation: string; target: string },
): OwnershipChallenge {
  if (!isRecord(answer) || !isPelvastraAuthorizationId(answer.challengeId)) throw invalid();
  const { challengeId, expiresAt } = answer;
  const expires = readExpiry(expiresAt);
  const message = ownershipMessage(OWNERSHIP_TITLES.stocks, identity, {
    ...claim,
    expiresAt: String(expiresAt),
    challengeId,
  });
  if (answer.message !== message) throw new Error('PELVASTRA_AUTHORIZATION_MESSAGE_MISMATCH');
  return { challengeId, message, expiresAt: expires };
}

/** The fields keep their order, and their texts: the digest stands for them. */
function readIntent(value: Record<string, unknown>, address: string): StockIntent {
  const { requestNo, externalUid, walletAddress, withdrawal } = value;
  const action = ACTIONS.find((known) => known === value.action);
  const isSound =
    action &&
    matches(requestNo, REQUEST_NO) &&
    isServerId(externalUid) &&
    isEvmAddress(walletAddress);
  if (!isSound) throw invalid();
  const intent = { requestNo, externalUid, walletAddress, action };
  if (action === 'withdraw') {
    return { ...intent, withdrawal: readWithdrawal(withdrawal, address) };
  }
  if ('withdrawal' in value) throw invalid();
  return intent;
}

function readWithdrawal(value: unknown, address: string): AuthorizedWithdrawal {
  if (!isRecord(value)) throw invalid();
  const { chainId, asset, tokenContract, amount, fee, toAddress } = value;
  const isOwn =
    isSameAddress(toAddress, address) &&
    isEvmAddress(tokenContract) &&
    tokenContract !== ZERO_ADDRESS;
  if (!isOwn) throw new Error('PELVASTRA_AUTHORIZATION_SCOPE_CHANGED');
  const isSound =
    matches(amount, AMOUNT) &&
    /[1-9]/.test(amount) &&
    matches(chainId, CHAIN_ID) &&
    matches(asset, ASSET) &&
    matches(fee, AMOUNT);
  if (!isSound) throw invalid();
  return { chainId, asset, tokenContract, amount, fee, toAddress };
}

function readExpiry(value: unknown): number {
  const time = typeof value === 'string' ? Date.parse(value) : Number.NaN;
  if (!(time > clock.now())) throw new Error('PELVASTRA_AUTHORIZATION_EXPIRED');
  return time;
}

function isSameAddress(value: unknown, address: string): value is string {
  return isEvmAddress(value) && isSameHex(value, address);
}

function matches(value: unknown, form: RegExp): value is string {
  return typeof value === 'string' && form.test(value);
}

function invalid(): Error {
  return new Error('PELVASTRA_AUTHORIZATION_INVALID');
}
