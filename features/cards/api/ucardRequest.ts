import { type WalletCoreRequestOptions, walletCoreRequest } from '@/api/wallet-core/request';
import type { ReservedPaymentScope } from '@/wallet/order-payments/reservedPayment';
import { invalid, record } from '../records/values';

/** Whose cards are asked for, and for how long the answer is of use. */
export interface UCardAccess {
  baseUrl: string;
  /** Of the funds session; "" without one. */
  accessToken: string;
  /** Throws the caller's own code once the scope is stale. */
  requireCurrent: () => void;
}

/** One operation's holder, wallet and account, as they were when it began. */
export interface UCardScope extends UCardAccess, ReservedPaymentScope {
  /** 0 without a funds session. */
  userId: number;
}

/** Asks for every payment asset, and for the agreements in every language. */
export function ucardPath(path: string): string {
  const separator = path.includes('?') ? '&' : '?';
  return `/ucard/v1${path}${separator}paymentAssets=all&agreementLocales=all`;
}

/** A body makes it a POST. */
export function requestUCard(
  { baseUrl, accessToken, requireCurrent }: UCardAccess,
  path: string,
  body?: object,
  options: Pick<WalletCoreRequestOptions, 'method' | 'privateBody'> = {},
): Promise<unknown> {
  return walletCoreRequest(ucardPath(path), {
    method: body ? 'POST' : 'GET',
    body,
    baseUrl,
    accessToken,
    privateBody: true,
    requireCurrent,
    ...options,
  });
}

/** For look-ups, whose answer may be that there is nothing. */
export function readFound(answer: unknown, field: string): unknown {
  const { found, [field]: value } = record(answer);
  if (found === false && value === null) return null;
  return found === true ? value : invalid();
}

export function requireSignedIn({ accessToken }: UCardAccess): void {
  if (!accessToken) throw new Error('UCARD_AUTH_REQUIRED');
}
