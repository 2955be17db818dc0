/*
 * Turns whatever was caught into the message key that the shop shows, taking the error's message
 * as its code. Shop refusals are looked up in both tables, other errors in the wallet's alone, and
 * what isn't found gets the general key.
 */
import { lookUp } from '@/api/lookUp';
import { ShopRequestError } from '@/im/requests/money/shopRequest';

const REFUSALS = {
  SHOP_ORIGINAL_STILL_PENDING: 'socialShop.originalStillPending',
  SHOP_POINTS_INSUFFICIENT: 'socialShop.insufficientPoints',
  SHOP_TOKEN_INSUFFICIENT: 'socialShop.insufficientToken',
  SHOP_VERSION_CHANGED: 'socialShop.priceChanged',
  SHOP_PRODUCT_UNAVAILABLE: 'socialShop.productUnavailable',
  SHOP_INVITATION_LOCK_EXPIRED: 'socialShop.lockExpired',
  SHOP_INVITATION_UNAVAILABLE: 'socialShop.numberUnavailable',
  SHOP_CONFLICT: 'socialShop.conflict',
  SHOP_INVALID: 'socialShop.invalidRequest',
} as const;

/** Of the wallet that pays; the service may find them, too. */
const FAILURES = {
  SOCIAL_WALLET_WRONG_SPEND_WALLET: 'social.redPacketWrongWallet',
  SOCIAL_WALLET_CANNOT_SIGN: 'social.redPacketCannotSign',
  WALLET_OWNERSHIP_WALLET_CANNOT_SIGN: 'social.redPacketCannotSign',
} as const;

export type ShopErrorKey =
  | (typeof REFUSALS)[keyof typeof REFUSALS]
  | (typeof FAILURES)[keyof typeof FAILURES]
  | 'socialShop.requestFailed';

/** What the user reads about a failure. */
export function shopErrorKey(error: unknown): ShopErrorKey {
  const code = error instanceof Error ? error.message : '';
  // A plain Error saying SHOP_CONFLICT reads as socialShop.requestFailed: the shop's own codes
  // count only when a ShopRequestError brings them.
  const keys: Readonly<Record<string, ShopErrorKey>> =
    error instanceof ShopRequestError ? { ...REFUSALS, ...FAILURES } : FAILURES;
  // The table is typed by string, so a code without an entry is expected here and not an error.
  return lookUp(keys, code) ?? 'socialShop.requestFailed';
}
