/*
 * Checks an unknown value against the three kinds of shop operation and rebuilds it as the one
 * that fits. The kind decides which inputs go into the result, while requestId and points are
 * needed by all three. Whatever fits none of them ends in the same SHOP_PENDING_INVALID error.
 */
import { isRecord } from '@/api/isRecord';
import { isShopTime } from './shopRecords';
import { isPublicInvitationCode, isShopInteger, isShopRatio } from './shopRules';
import { isSocialWalletAsset, type SocialWalletAsset } from './socialWalletPolicy';

/** What was asked of the shop, until its outcome is known: points and money are spent once. */
export type PendingShopOperation = PendingPurchase | PendingRecharge | PendingInvitation;

interface PendingPurchase {
  readonly kind: 'purchase';
  readonly requestId: string;
  /** The price is the one that the user saw. */
  readonly input: { readonly productId: string; readonly version: string; readonly points: string };
}

interface PendingRecharge {
  readonly kind: 'recharge';
  readonly requestId: string;
  readonly input: {
    readonly asset: SocialWalletAsset;
    readonly points: string;
    readonly ratioVersion: string;
    readonly ratio: string;
  };
}

export interface PendingInvitation {
  readonly kind: 'invitation';
  readonly requestId: string;
  readonly input: {
    readonly token: string;
    readonly code: string;
    readonly points: string;
    readonly expiresAt: string;
  };
}

/**
 * 16 to 80 letters, digits, underscores or hyphens; the dots and colons that a deposit's request
 * id may have don't pass.
 */
const REQUEST_ID = /^[\w-]{16,80}$/;
const MAX_SHORT = 79;
const MAX_TOKEN = 2047;

/** A record that keeps only what is known of its kind. */
export function validatePendingShopOperation(value: unknown): PendingShopOperation {
  if (!isRecord(value) || !isRecord(value.input)) throw pendingInvalid();
  const { kind, requestId, input } = value;
  if (typeof requestId !== 'string' || !REQUEST_ID.test(requestId)) throw pendingInvalid();
  // Read for all kinds at once. Fields of another kind may be there, and are dropped by the branch
  // that returns.
  const { productId, version, points, asset, ratioVersion, ratio, token, code, expiresAt } = input;
  if (isShopInteger(points)) {
    if (kind === 'purchase' && isShort(productId) && isShort(version)) {
      return { kind, requestId, input: { productId, version, points } };
    }
    // TypeScript narrows asset and ratio through this constant only because they are constants
    // too; with let, the input returned below wouldn't type-check.
    const isRecharge = kind === 'recharge' && isSocialWalletAsset(asset) && isShopRatio(ratio);
    if (isRecharge && isShort(ratioVersion)) {
      return { kind, requestId, input: { asset, points, ratioVersion, ratio } };
    }
    const isInvitation = kind === 'invitation' && isPublicInvitationCode(code);
    // isTextUpTo sets only the upper limit, so an empty token is ruled out separately.
    if (isInvitation && isTextUpTo(token, MAX_TOKEN) && token !== '' && isShopTime(expiresAt)) {
      return { kind, requestId, input: { token, code, points, expiresAt } };
    }
  }
  throw pendingInvalid();
}

function isShort(value: unknown): value is string {
  return isTextUpTo(value, MAX_SHORT);
}

function isTextUpTo(value: unknown, length: number): value is string {
  return typeof value === 'string' && value.length <= length;
}

function pendingInvalid(): Error {
  return new Error('SHOP_PENDING_INVALID');
}
