export const SHOP_PRODUCT_IDS = [
  'moon',
  'aurora',
  'island',
  'dusk',
  'cream',
  'letter',
  'cloud',
] as const;
export const SHOP_ITEM_KINDS = ['avatar', 'frame', 'card', 'bubble', 'cover'] as const;

export type ShopProductId = (typeof SHOP_PRODUCT_IDS)[number];
export type ShopItemKind = (typeof SHOP_ITEM_KINDS)[number];

/** By these a service says that it hasn't done what was asked, and never will. */
const DEFINITE_REJECTIONS = new Set([
  'SHOP_INVALID',
  'SHOP_POINTS_INSUFFICIENT',
  'SHOP_PRICE_CHANGED',
  'SHOP_VERSION_CHANGED',
  'SHOP_TOKEN_INSUFFICIENT',
  'SHOP_PRODUCT_UNAVAILABLE',
  'SHOP_LOCK_EXPIRED',
  'SHOP_INVITATION_EXPIRED',
  'SHOP_INVITATION_LOCK_EXPIRED',
  'SHOP_INVITATION_UNAVAILABLE',
  'SHOP_INVITATION_ACK_REQUIRED',
  'SHOP_INVITATION_INVALID',
]);
const MAX_SCALE = 18;

/** Prices, points and token units travel as whole numbers in digits. */
export function isShopInteger(value: unknown): value is string {
  return typeof value === 'string' && /^(0|[1-9]\d{0,30})$/.test(value);
}

export function isShopRatio(value: unknown): value is string {
  return isShopInteger(value) && value !== '0';
}

/** What a chosen invitation code may end in; its leading zeros count. */
export function isInvitationSuffix(text: string): boolean {
  return /^\d{2,6}$/.test(text);
}

export function isPublicInvitationCode(value: unknown): value is string {
  return typeof value === 'string' && /^P\d{8}$/.test(value);
}

/** The points that are missing for a price; "0" where there are enough. */
export function shopPointsShortfall(price: string, available: string): string {
  if (!isShopInteger(price) || !isShopInteger(available)) throw amountInvalid();
  const missing = BigInt(price) - BigInt(available);
  return (missing > 0n ? missing : 0n).toString();
}

/** The token units that buy points, never rounded; `scale` is the token's decimals. */
export function shopTopupUnits(points: string, ratio: string, scale: number): string {
  const isScale = Number.isSafeInteger(scale) && scale >= 0 && scale <= MAX_SCALE;
  if (!isShopInteger(points) || !isShopRatio(ratio) || !isScale) throw amountInvalid();
  const scaled = BigInt(points) * 10n ** BigInt(scale);
  if (scaled % BigInt(ratio) !== 0n) throw amountInvalid();
  return (scaled / BigInt(ratio)).toString();
}

export function shopRequestDefinitelyRejected(status: number, code: string): boolean {
  return status >= 400 && status <= 499 && DEFINITE_REJECTIONS.has(code);
}

/** The refusal of a repeat says nothing about the first request, which may still have been done. */
export function shopMayReleasePending(isRetry: boolean, status: number, code: string): boolean {
  return !isRetry && shopRequestDefinitelyRejected(status, code);
}

function amountInvalid(): Error {
  return new Error('SHOP_AMOUNT_INVALID');
}
