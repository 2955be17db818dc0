/*
 * Offers the calls of one user's shop as typed methods that send through `callShop` and parse what
 * comes back. A top-up takes two steps: a challenge for the chosen terms, then the same terms
 * again with the challenge's id and a signature. An order can be looked up afterwards by its
 * request id, which helps when the answer to a purchase or top-up was lost.
 */
import {
  parseShopActivities,
  parseShopAppearances,
  parseShopConfig,
  parseShopInventory,
  parseShopOrder,
  parseShopPoints,
  type ShopActivityPage,
  type ShopAppearance,
  type ShopConfig,
  type ShopInventory,
  type ShopOrder,
  type ShopPoints,
  shopResponseInvalid,
} from '@/im/model/money/shopRecords';
import type { ShopItemKind } from '@/im/model/money/shopRules';
import {
  parseSocialWalletChallenge,
  type SocialWalletChallenge,
} from '@/im/model/money/socialWalletChallenge';
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { callShop, type ShopScope } from './shopRequest';

/**
 * The caller supplies the request id and should keep it, since `order` finds the outcome by it.
 */
interface ShopPurchaseRequest {
  readonly productId: string;
  /** Of the price that the buyer agreed to. */
  readonly version: string;
  readonly requestId: string;
}

export interface ShopTopupInput {
  readonly requestId: string;
  readonly asset: SocialWalletAsset;
  readonly points: string;
  readonly ratioVersion: string;
  readonly walletAddressId: number;
}

/**
 * Repeats the fields that the challenge was asked with, so both steps should be given the same
 * values.
 */
export interface ShopTopupRequest extends ShopTopupInput {
  readonly challengeId: string;
  readonly signature: string;
}

export interface SocialShopApi {
  config(): Promise<ShopConfig>;
  points(): Promise<ShopPoints>;
  inventory(): Promise<ShopInventory>;
  purchase(request: ShopPurchaseRequest): Promise<ShopOrder>;
  equip(kind: ShopItemKind, productId: string): Promise<void>;
  /** What a request has led to. */
  order(requestId: string, operation: 'purchase' | 'topup'): Promise<ShopOrder>;
  /** The text by which the buyer pays. */
  challenge(input: ShopTopupInput): Promise<SocialWalletChallenge>;
  topup(request: ShopTopupRequest): Promise<ShopOrder>;
  activities(cursor?: string): Promise<ShopActivityPage>;
  /** Of those owners who wear anything. */
  appearance(owners: readonly string[]): Promise<ReadonlyMap<string, ShopAppearance>>;
}

/**
 * Exported so that callers can split a longer list themselves; `appearance` refuses it instead of
 * cutting it.
 */
export const MAX_APPEARANCE_OWNERS = 50;

export function socialShopApi(scope: ShopScope): SocialShopApi {
  const post = (path: string, json: unknown) => callShop(scope, path, { method: 'POST', json });
  return {
    config: async () => parseShopConfig(await callShop(scope, '/config')),
    points: async () => parseShopPoints(await callShop(scope, '/points')),
    inventory: async () => parseShopInventory(await callShop(scope, '/inventory')),
    purchase: async (request) => parseShopOrder(await post('/purchases', request)),
    equip: async (kind, productId) => {
      // The reply isn't read: equipping has worked if the call doesn't throw.
      await callShop(scope, '/equipment', { method: 'PUT', json: { kind, productId } });
    },
    order: async (requestId, operation) => {
      const path = `/orders/${encodeURIComponent(requestId)}`;
      const order = parseShopOrder(await callShop(scope, path, { searchParams: { operation } }));
      // An order may carry a separate `lookupRequestId`, and that one counts first. Asked for
      // "r1", an order with the lookup id "r1" and the request id "r2" is accepted; with the two
      // swapped it is refused.
      const isAnswer = (order.lookupRequestId ?? order.requestId) === requestId;
      // The operation must match as well, or a purchase could be taken for the top-up that was
      // asked about.
      if (!isAnswer || order.operation !== operation) throw shopResponseInvalid();
      return order;
    },
    challenge: async (input) => parseSocialWalletChallenge(await post('/topups/challenge', input)),
    topup: async (request) => parseShopOrder(await post('/topups', request)),
    activities: async (cursor = '') =>
      parseShopActivities(await callShop(scope, '/activities', { searchParams: { cursor } })),
    appearance: async (owners) => {
      // Refuses no owners at all as well as 51 of them, before anything is sent and with the same
      // error as for an unsound reply.
      if (owners.length < 1 || owners.length > MAX_APPEARANCE_OWNERS) throw shopResponseInvalid();
      // The ids travel as one comma-separated text, "u1,u2", so an id must not contain a comma
      // itself.
      const searchParams = { owners: owners.join(',') };
      return parseShopAppearances(await callShop(scope, '/appearance', { searchParams }), owners);
    },
  };
}
