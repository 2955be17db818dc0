/*
 * Sells points for assets from the social wallets and catalog items for points, and remembers what
 * people wear. Both sales end in the same step, which numbers the order and books it in the
 * buyer's points account; a top-up then also takes money from the wallet. Prices carry versions: a
 * buyer sends the version they saw, and a sale at an outdated one is refused. What a person owns
 * isn't stored apart but read from their orders, whereas worn things have a map of their own.
 */
import {
  getSocialWalletNetworkPolicy,
  SOCIAL_WALLET_ASSETS,
  type SocialWalletAsset,
} from '@/im/model/money/socialWalletPolicy';
import type { Conditions } from '../../conditions';
import { invalidRequest } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import { PointsAccount, type ShopOrder } from './PointsAccount';
import { refuseMoney } from './refuseMoney';
import type { SocialWallets } from './SocialWallets';
import { createCatalog, type ShopItem } from './shopCatalog';

const FIRST_ORDER = 1001;

export type Topup = {
  requestId: string;
  asset: SocialWalletAsset;
  points: string;
  ratioVersion: string;
};

/** Sells points for money, and things to wear for points. */
export class Shop {
  sellsPoints = true;
  readonly catalog = createCatalog();
  readonly tiers = ['1000', '5000', '10000'];
  private ratioVersion = 1;
  private ratios = { USDT: '100', USDC: '100', BNB: '50000' };
  private readonly accounts = new Map<Person, PointsAccount>();
  /**
   * Holds one thing for each kind, so putting on a second frame replaces the first.
   */
  private readonly worn = new Map<Person, Map<ShopItem['kind'], { item: ShopItem; at: string }>>();
  private lastOrder = FIRST_ORDER;

  constructor(
    private readonly conditions: Conditions,
    private readonly wallets: SocialWallets,
  ) {}

  /**
   * Makes the account at the first question and keeps it, so later callers get the same object and
   * see each other's bookings.
   */
  accountOf(person: Person): PointsAccount {
    const account = this.accounts.get(person) ?? new PointsAccount();
    this.accounts.set(person, account);
    return account;
  }

  /** Phones that have shown the old price can't buy any more until they read the new one. */
  reprice(productId: string, points: string): void {
    const item = this.itemOf(productId);
    // Changes the catalog's own item in place, so whoever already holds it, such as the map of
    // worn things, sees the new price and version too.
    Object.assign(item, { points, version: String(Number(item.version) + 1) });
  }

  /** How many points there are for one whole unit of each asset. */
  changeRatios(ratios: Partial<Shop['ratios']>): void {
    // Assets that aren't named keep their ratio, but the version is shared: a change for BNB also
    // outdates top-ups in USDT.
    this.ratios = { ...this.ratios, ...ratios };
    this.ratioVersion += 1;
  }

  buy(person: Person, productId: string, version: string, requestId: string) {
    const account = this.accountOf(person);
    const item = this.itemOf(productId);
    // The order of these checks matters. A repeated request gets its first order back even if the
    // price has changed since, and the same request id for another product is a conflict.
    const known = account.findOrder(requestId);
    if (known) return known.productId === productId ? known : refuseMoney('SHOP_CONFLICT');
    // Somebody who has the item gets the old order and pays nothing, whatever version they send.
    // The new request id goes along so that the phone can match the answer to its question.
    const owned = this.orderOf(person, item);
    if (owned) return { ...owned, lookupRequestId: requestId };
    if (!item.available) refuseMoney('SHOP_PRODUCT_UNAVAILABLE');
    if (item.version !== version) refuseMoney('SHOP_VERSION_CHANGED');
    return this.order(person, { requestId, operation: 'purchase', points: item.points, productId });
  }

  /** What a top-up costs, as its owner signs it. */
  priceOf({ asset, points, ratioVersion }: Topup): string {
    if (!this.sellsPoints || !this.tiers.includes(points)) refuseMoney('SHOP_INVALID', 400);
    if (ratioVersion !== String(this.ratioVersion)) refuseMoney('SHOP_VERSION_CHANGED');
    const scale = 10n ** BigInt(SOCIAL_WALLET_ASSETS[asset].packetDecimals);
    // Multiplies before it divides, since bigint division drops the fraction: 1000 points at 50000
    // for one BNB are 1000 * 1000000 / 50000 = 20000 units, or 0.020000 BNB, while 1000 / 50000
    // alone would give 0.
    return ((BigInt(points) * scale) / BigInt(this.ratios[asset])).toString();
  }

  topUp(person: Person, { requestId, asset, points, ratioVersion }: Topup): ShopOrder {
    // Priced anew from the current ratios, so a top-up with an old ratio version fails here before
    // anything is booked.
    const units = this.priceOf({ requestId, asset, points, ratioVersion });
    if (this.wallets.of(person).available(asset) < BigInt(units)) {
      refuseMoney('SHOP_TOKEN_INSUFFICIENT');
    }
    const terms = { requestId, points, units, asset, ratioVersion };
    // Makes a new order at each call; a caller that wants repeats to be harmless has to look for
    // the request id first. The wallet is booked afterwards because its entry names the order's
    // id.
    const order = this.order(person, { ...terms, operation: 'topup' });
    const topup = { orderId: order.id, requestId, points };
    this.wallets.book(person, { kind: 'Points', asset, available: -BigInt(units), topup });
    return order;
  }

  /** Takes the points of whatever is paid with them. */
  order(
    person: Person,
    order: Omit<ShopOrder, 'id' | 'status' | 'units' | 'createdAt'> & { units?: string },
  ): ShopOrder {
    const account = this.accountOf(person);
    // A top-up brings points in, so the balance of points doesn't limit it; any other operation
    // has to be covered by the total.
    if (order.operation !== 'topup' && account.total < BigInt(order.points)) {
      refuseMoney('SHOP_POINTS_INSUFFICIENT');
    }
    this.lastOrder += 1;
    const id = String(this.lastOrder);
    const createdAt = this.isoNow();
    // The default for units stands before the spread so that a top-up's own amount replaces it,
    // while id, status and time come after it and can't be set by the caller.
    const made: ShopOrder = { units: '0', ...order, id, status: 'completed', createdAt };
    account.book(made);
    return made;
  }

  /** For tests also what somebody has never bought. */
  wear(person: Person, productId: string): void {
    const item = this.itemOf(productId);
    // The inner map is stored again in any case, as it may have been made just now.
    const things = this.worn.get(person) ?? new Map();
    this.worn.set(person, things.set(item.kind, { item, at: this.isoNow() }));
  }

  owns(person: Person, productId: string): boolean {
    return this.orderOf(person, this.itemOf(productId)) !== undefined;
  }

  appearanceOf(person: Person): Record<string, string> {
    const things = [...(this.worn.get(person) ?? [])];
    return Object.fromEntries(things.map(([kind, { item }]) => [kind, item.assetKey]));
  }

  describe() {
    return {
      network: { chainId: getSocialWalletNetworkPolicy().chainId },
      ratioVersion: String(this.ratioVersion),
      topupsEnabled: this.sellsPoints,
      tiers: this.tiers,
      ratios: this.ratios,
      catalog: this.catalog,
    };
  }

  describeThingsOf(person: Person) {
    // Top-ups have no product and drop out here, so the list holds just orders that name one.
    const bought = this.accountOf(person).orders.filter((order) => order.productId);
    return {
      items: bought.map(({ productId, id, createdAt }) => ({ productId, orderId: id, createdAt })),
      equipment: [...(this.worn.get(person) ?? [])].map(([kind, { item, at }]) => ({
        kind,
        productId: item.id,
        assetKey: item.assetKey,
        updatedAt: at,
      })),
    };
  }

  /**
   * Throws for an unknown id, so callers can use the result without a check.
   */
  private itemOf(productId: string): ShopItem {
    const item = this.catalog.find(({ id }) => id === productId);
    if (!item) throw invalidRequest('No such product');
    return item;
  }

  private orderOf(person: Person, { id }: ShopItem): ShopOrder | undefined {
    return this.accountOf(person).orders.find(({ productId }) => productId === id);
  }

  private isoNow(): string {
    return new Date(this.conditions.now()).toISOString();
  }
}
