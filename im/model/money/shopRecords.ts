/*
 * Turns the shop's untyped replies into typed records, or throws. The tables of checks follow the
 * interfaces field by field, and `requireShape` holds a reply against one of them. Rules that one
 * field cannot settle stand apart: `isCompleteOrder` for orders, the network proof for the
 * configuration, the list of owners for appearances. Configuration and points are copied by name,
 * whereas inventory, orders and activities come back as the very object that was received.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../fieldChecks';
import { hasShape, isFlag, isListOf, isText, type RecordShape } from '../recordShape';
import {
  isShopInteger,
  isShopRatio,
  SHOP_ITEM_KINDS,
  SHOP_PRODUCT_IDS,
  type ShopItemKind,
  type ShopProductId,
} from './shopRules';
import {
  isSocialWalletAsset,
  requireSocialWalletPolicyProof,
  type SocialWalletAsset,
} from './socialWalletPolicy';

export interface ShopProduct {
  readonly id: ShopProductId;
  readonly kind: ShopItemKind;
  /** By which it shows among what somebody wears. */
  readonly assetKey: string;
  /**
   * Whole points in digits. They stay a string because a long amount would lose precision as a
   * number.
   */
  readonly points: string;
  /** Of the price. */
  readonly version: string;
  readonly available: boolean;
  readonly scene: string;
}

export interface ShopConfig {
  readonly ratioVersion: string;
  readonly topupsEnabled: boolean;
  /** The amounts of points that can be bought. */
  readonly tiers: readonly string[];
  /** The points for one whole unit of an asset. */
  readonly ratios: Readonly<Record<SocialWalletAsset, string>>;
  readonly catalog: readonly ShopProduct[];
}

/** Both can be spent. */
export interface ShopPoints {
  readonly purchased: string;
  readonly gifted: string;
}

export interface ShopInventory {
  readonly items: readonly {
    readonly productId: string;
    readonly orderId: string;
    readonly createdAt: string;
  }[];
  /** What is worn. */
  readonly equipment: readonly {
    readonly kind: ShopItemKind;
    readonly productId: string;
    readonly assetKey: string;
    readonly updatedAt: string;
  }[];
}

/**
 * Which optional fields must be there depends on `operation`: a top-up needs `asset` and
 * `ratioVersion`, a purchase needs a known `productId`, an invitation needs none of them. The type
 * does not say so; `isCompleteOrder` enforces it.
 */
export interface ShopOrder {
  readonly id: string;
  readonly requestId: string;
  /** The request that was asked for, where another one made the order. */
  readonly lookupRequestId?: string;
  readonly operation: 'purchase' | 'topup' | 'invitation';
  /**
   * The one status that is accepted, so an order still at work is refused as an invalid reply and
   * never shows up as a record.
   */
  readonly status: 'completed';
  /** Paid, or bought. */
  readonly points: string;
  /** What a top-up cost. */
  readonly units: string;
  readonly createdAt: string;
  readonly asset?: SocialWalletAsset;
  readonly ratioVersion?: string;
  readonly productId?: ShopProductId;
}

export interface ShopActivity {
  readonly id: string;
  readonly orderId: string;
  readonly order: ShopOrder;
  /** With "-" where points were spent. */
  readonly delta: string;
  readonly before: string;
  readonly after: string;
  readonly createdAt: string;
}

export interface ShopActivityPage {
  readonly items: readonly ShopActivity[];
  /**
   * Must be text even when `hasMore` is false.
   */
  readonly nextCursor: string;
  readonly hasMore: boolean;
}

/** What somebody wears: an item's key for each kind. */
export type ShopAppearance = Readonly<Partial<Record<ShopItemKind, string>>>;

/** Of everybody who wears nothing. */
export const PLAIN_APPEARANCE: ShopAppearance = Object.freeze({});

/**
 * These helpers have to stand above the tables, which take them by value while the module loads.
 */
const isKind = (value: unknown) => isOneOf(value, SHOP_ITEM_KINDS);
const isProductId = (value: unknown) => isOneOf(value, SHOP_PRODUCT_IDS);
/**
 * ORDER is declared further down, which works because it is read only when the function is called.
 * An order inside an activity thus meets the same two checks as one that `parseShopOrder` reads.
 */
const isOrder = (value: unknown) => hasShape(value, ORDER) && isCompleteOrder(value);

const PRODUCT: RecordShape<ShopProduct> = {
  id: isProductId,
  kind: isKind,
  assetKey: isText,
  points: isShopInteger,
  version: isText,
  available: isFlag,
  scene: isText,
};
const CONFIG: RecordShape<ShopConfig> = {
  ratioVersion: isText,
  topupsEnabled: isFlag,
  // An empty list is refused, so a configuration has at least one amount on offer.
  tiers: (value) => isListOf(isShopInteger)(value) && (value as unknown[]).length > 0,
  // Each of the three assets needs a rate. "0" does not pass, as no price could be worked out from
  // it.
  ratios: (value) => hasShape(value, { USDT: isShopRatio, USDC: isShopRatio, BNB: isShopRatio }),
  catalog: isListOf((value) => hasShape(value, PRODUCT)),
};
const POINTS: RecordShape<ShopPoints> = { purchased: isShopInteger, gifted: isShopInteger };
const OWNED: RecordShape<ShopInventory['items'][number]> = {
  productId: isText,
  orderId: isText,
  createdAt: isShopTime,
};
const WORN: RecordShape<ShopInventory['equipment'][number]> = {
  kind: isKind,
  productId: isText,
  assetKey: isText,
  updatedAt: isShopTime,
};
const INVENTORY: RecordShape<ShopInventory> = {
  items: isListOf((value) => hasShape(value, OWNED)),
  equipment: isListOf((value) => hasShape(value, WORN)),
};
const ORDER: RecordShape<ShopOrder> = {
  id: isText,
  requestId: isText,
  // May be missing, but must be text if it is there.
  lookupRequestId: (value) => value === undefined || isText(value),
  operation: (value) => isOneOf(value, ['purchase', 'topup', 'invitation']),
  status: (value) => value === 'completed',
  points: isShopInteger,
  units: isShopInteger,
  createdAt: isShopTime,
  asset: (value) => value === undefined || isSocialWalletAsset(value),
  // Only some orders need these two.
  ratioVersion: () => true,
  // A check of one field does not see `operation`, so this one lets everything pass and
  // `isCompleteOrder` decides.
  productId: () => true,
};
const ACTIVITY: RecordShape<ShopActivity> = {
  id: isText,
  orderId: isText,
  order: isOrder,
  // The one amount that may be negative: "-300" and "0" pass, "+5" and "007" do not.
  delta: (value) => typeof value === 'string' && /^-?(0|[1-9]\d*)$/.test(value),
  before: isShopInteger,
  after: isShopInteger,
  createdAt: isShopTime,
};
const ACTIVITIES: RecordShape<ShopActivityPage> = {
  items: isListOf((value) => hasShape(value, ACTIVITY)),
  nextCursor: isText,
  hasMore: isFlag,
};

/**
 * Takes whatever Date.parse can read and does not insist on one format. It has to remain a
 * function declaration, or be moved up: the tables above use it while the module loads, which
 * works only because declarations are hoisted.
 */
export function isShopTime(value: unknown): value is string {
  return typeof value === 'string' && !Number.isNaN(Date.parse(value));
}

export function parseShopConfig(reply: unknown): ShopConfig {
  if (!isRecord(reply) || !isRecord(reply.ratios)) throw shopResponseInvalid();
  // Comes before the full check of the shape, so a shop on another network fails with the policy's
  // own error even if other fields are wrong too. `network` is not part of the result.
  requireSocialWalletPolicyProof(reply.network);
  const { ratioVersion, topupsEnabled, tiers, ratios, catalog } = requireShape(reply, CONFIG);
  return { ratioVersion, topupsEnabled, tiers, ratios, catalog };
}

export function parseShopPoints(reply: unknown): ShopPoints {
  const { purchased, gifted } = requireShape(reply, POINTS);
  return { purchased, gifted };
}

export function parseShopInventory(reply: unknown): ShopInventory {
  return requireShape(reply, INVENTORY);
}

export function parseShopOrder(reply: unknown): ShopOrder {
  const order = requireShape(reply, ORDER);
  // The shape alone would let through a top-up without an asset or a purchase of an unknown
  // product.
  if (!isCompleteOrder(order)) throw shopResponseInvalid();
  return order;
}

export function parseShopActivities(reply: unknown): ShopActivityPage {
  return requireShape(reply, ACTIVITIES);
}

/** What each of the owners wears who wears anything. */
export function parseShopAppearances(
  reply: unknown,
  owners: readonly string[],
): ReadonlyMap<string, ShopAppearance> {
  const items = isRecord(reply) ? reply.items : undefined;
  // There can be fewer items than owners, since those who wear nothing may be left out, but not
  // more.
  if (!Array.isArray(items) || items.length > owners.length) throw shopResponseInvalid();
  // One bad item fails the whole reply. If an owner comes twice, the later item stands in the map.
  return new Map(
    items.map((item: unknown) => {
      // An item that is no record becomes an empty one, whose missing `userId` then fails the
      // check below.
      const { userId, assets } = isRecord(item) ? item : {};
      const isValid =
        isOneOf(userId, owners) &&
        isRecord(assets) &&
        Object.entries(assets).every(([kind, key]) => isKind(kind) && isText(key));
      if (!isValid) throw shopResponseInvalid();
      return [userId, assets as ShopAppearance];
    }),
  );
}

export function shopResponseInvalid(): Error {
  return new Error('SHOP_RESPONSE_INVALID');
}

/**
 * Returns the reply itself, now typed; nothing is copied or removed.
 */
function requireShape<T extends object>(reply: unknown, shape: RecordShape<T>): T {
  if (!hasShape(reply, shape)) throw shopResponseInvalid();
  return reply;
}

/**
 * Expects an order that has passed the ORDER table, which has already checked `asset` where it is
 * present.
 */
function isCompleteOrder({ operation, asset, ratioVersion, productId }: ShopOrder): boolean {
  if (operation === 'topup') return asset !== undefined && isText(ratioVersion);
  return operation !== 'purchase' || isProductId(productId);
}
