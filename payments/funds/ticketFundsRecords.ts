/*
 * Turns untyped answers about the funds account into sessions and challenges, or throws a code
 * that tells which check failed. Each parser first requires a record, then checks its fields
 * against the address it was given, and builds a new object with that address in lower case. A
 * challenge is checked twice, first its fields and then its message line by line, because the
 * message is what gets signed.
 */
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { isSameHex } from '@/wallet/evm/isSameHex';
import type { TicketFundsSession } from './ticketFunds';

export interface TicketFundsChallenge {
  challengeId: string;
  /** What the wallet signs. */
  message: string;
  expiresAt: string;
  walletAddressId: number;
  address: string;
  namespace: 'evm';
  operation: 'funds-login';
  target: 'ticket-funds';
}

const MAX_TOKEN_LENGTH = 8192;
const MAX_MESSAGE_LENGTH = 2048;
const ADDRESS = /^0x[\da-f]{40}$/i;
/**
 * Lowercase digits only; capitals are refused here, unlike in an address.
 */
const CHALLENGE_ID = /^[\da-f]{64}$/;

/** Account, device and session are the server's own ids, which this device may not know. */
const MESSAGE_START =
  /^Zanthorel funds wallet ownership\nOperation: funds-login\nTarget: ticket-funds\nAccount: [1-9]\d*\nDevice: [1-9]\d*\nSession: [1-9]\d*\n/;

export function parseTicketFundsSession(value: unknown, address: string): TicketFundsSession {
  // The other fields land in `session`, of which only the address is looked at, so unknown ones
  // don't reach the result.
  const { accessToken, userId, expiresAt, ...session } = requireFundsRecord(value);
  const isValid =
    typeof accessToken === 'string' &&
    accessToken.trim() !== '' &&
    accessToken.length <= MAX_TOKEN_LENGTH &&
    isPositiveInteger(userId) &&
    isAddressOf(session.address, address) &&
    isAhead(expiresAt);
  if (!isValid) throw new Error('TICKET_FUNDS_INVALID_SESSION');
  return { accessToken, userId, address: address.toLowerCase(), expiresAt };
}

/** Lets a message through only when it says nothing but that this address signs in. */
export function parseTicketFundsChallenge(
  value: unknown,
  address: string,
  walletAddressId: number,
): TicketFundsChallenge {
  const challenge = requireFundsRecord(value);
  const { challengeId, message, expiresAt } = challenge;
  const isValid =
    typeof challengeId === 'string' &&
    CHALLENGE_ID.test(challengeId) &&
    isPositiveInteger(walletAddressId) &&
    challenge.walletAddressId === walletAddressId &&
    isAddressOf(challenge.address, address) &&
    challenge.namespace === 'evm' &&
    challenge.operation === 'funds-login' &&
    challenge.target === 'ticket-funds' &&
    isAhead(expiresAt) &&
    typeof message === 'string' &&
    message.length <= MAX_MESSAGE_LENGTH;
  if (!isValid) throw new Error('TICKET_FUNDS_INVALID_CHALLENGE');

  const owner = address.toLowerCase();
  // MESSAGE_START covers the first six lines, so this begins at the seventh. The default keeps
  // `startsWith` from failing on a message that ends too soon. Anything after the challenge line,
  // even a final line break, lands in `rest` and is refused.
  const [id, namespace, signer, expiry = '', reference, ...rest] = message.split('\n').slice(6);
  // The expiries are compared as times, so "00Z" equals "00.000Z"; the other lines must match to
  // the letter.
  const saysTheSame =
    MESSAGE_START.test(message) &&
    id === `Wallet address ID: ${walletAddressId}` &&
    namespace === 'Namespace: evm' &&
    signer === `Address: ${owner}` &&
    expiry.startsWith('Expires: ') &&
    Date.parse(expiry.slice('Expires: '.length)) === Date.parse(expiresAt) &&
    reference === `Challenge: ${challengeId}` &&
    rest.length === 0;
  if (!saysTheSame) throw new Error('TICKET_FUNDS_CHALLENGE_MISMATCH');
  return {
    challengeId,
    message,
    expiresAt,
    walletAddressId,
    address: owner,
    namespace: 'evm',
    operation: 'funds-login',
    target: 'ticket-funds',
  };
}

export function requireFundsRecord(value: unknown): Record<string, unknown> {
  if (!isRecord(value)) throw new Error('TICKET_FUNDS_INVALID_RESPONSE');
  return value;
}

function isPositiveInteger(value: unknown): value is number {
  // isSafeInteger doesn't convert, so the text "12" is refused.
  return Number.isSafeInteger(value) && Number(value) > 0;
}

function isAddressOf(value: unknown, address: string): boolean {
  return typeof value === 'string' && ADDRESS.test(value) && isSameHex(value, address);
}

function isAhead(value: unknown): value is string {
  // An unreadable date gives NaN, which is greater than nothing, so it counts as expired. So does
  // an end at this very moment.
  return typeof value === 'string' && Date.parse(value) > clock.now();
}
