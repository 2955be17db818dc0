import type { PendingShopOperation } from '@/im/model/money/pendingShopOperation';
import type { SocialWalletState } from '@/im/model/money/redPacketRecords';
import type { ShopConfig, ShopOrder, ShopProduct } from '@/im/model/money/shopRecords';
import type { ShopItemKind } from '@/im/model/money/shopRules';
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import type { SocialShopApi } from '@/im/requests/money/shop';
import { ShopRequestError, type ShopScope } from '@/im/requests/money/shopRequest';
import type { TopupOrder } from './payTopup';
import { isMatchingShopOrder, requireMatchingShopOrder } from './requireMatchingShopOrder';
import { type ShopOperationPorts, ShopOperations } from './ShopOperations';

/** What the shop needs of the user, the service and the device. */
interface SocialShopPorts extends ShopOperationPorts {
  /** Taken for each operation; fails from when the user, the wallet or the app in front changes. */
  scopeForCurrent(): ShopScope;
  openShop(scope: ShopScope): SocialShopApi;
  /** Undefined where the social wallet isn't open to the user. */
  readWallet(scope: ShopScope): Promise<SocialWalletState | undefined>;
  /** Lets the selected account spend from the social wallet. */
  openWallet(): Promise<void>;
  /** Signs for the tokens, then pays; `beforeSubmit` runs right before the payment leaves. */
  topup(
    order: TopupOrder,
    config: Pick<ShopConfig, 'ratioVersion' | 'ratios'>,
    beforeSubmit: () => Promise<void>,
  ): Promise<ShopOrder>;
  /** What the user wears is to be read anew. */
  invalidateAppearance(): void;
  newRequestId(): string;
}

/** The shop of one user and wallet: points, what they buy, and what is worn. */
export class SocialShop extends ShopOperations {
  readonly #ports: SocialShopPorts;
  #cursor = '';

  constructor(ports: SocialShopPorts) {
    super(ports);
    this.#ports = ports;
  }

  /** Also for whoever comes back from another section, where something may have been bought. */
  readonly refresh = () =>
    this.run(async () => {
      this.change({ ready: false });
      await this.reload();
    });

  readonly purchase = ({ id, version, points }: ShopProduct) =>
    this.run(async () => {
      this.requireNothingPending();
      const requestId = this.#ports.newRequestId();
      await this.#buy({ kind: 'purchase', requestId, input: { productId: id, version, points } });
    });

  readonly topup = (asset: SocialWalletAsset, points: string) =>
    this.run(async () => {
      this.requireNothingPending();
      const { config } = this.getState();
      if (!config?.topupsEnabled || !config.tiers.includes(points)) {
        throw new Error('SHOP_PENDING_EXISTS');
      }
      const { ratioVersion, ratios } = config;
      const input = { asset, points, ratioVersion, ratio: ratios[asset] };
      await this.#buy({ kind: 'recharge', requestId: this.#ports.newRequestId(), input });
    });

  readonly equip = (kind: ShopItemKind, productId: string) =>
    this.run(async () => {
      this.requireNothingPending();
      try {
        await this.#enter().shop.equip(kind, productId);
      } finally {
        // Also when the answer was lost: it may well be worn by now.
        this.#ports.invalidateAppearance();
      }
      await this.reload();
    });

  /** What happened to the points: the latest, or those before. */
  readonly ledger = (more = false) =>
    this.run(async () => {
      const page = await this.#enter().shop.activities(more ? this.#cursor : '');
      this.requireCurrent();
      this.#cursor = page.nextCursor;
      const later = (more && this.getState().activities) || [];
      this.change({ activities: [...later, ...page.items], hasMore: page.hasMore });
    });

  readonly openWallet = () =>
    this.run(async () => {
      await this.#ports.openWallet();
      await this.reload();
    });

  /** Shows what a top-up has led to. */
  readonly lookupTopup = (requestId: string) =>
    this.run(async () => {
      const completed = await this.#enter().shop.order(requestId, 'topup');
      this.requireCurrent();
      this.change({ completed });
    });

  /** Asks what became of the pending request. */
  readonly resolvePending = () =>
    this.#runPending(async (pending) => this.#finish(pending, await this.#lookUp(pending)));

  /** Asks the same beside whatever runs, and shows only what was done. Rejects if nobody could tell. */
  readonly lookForPending = async (): Promise<void> => {
    const { pending } = this.getState();
    if (!pending || pending.kind === 'invitation') return;
    const order = await this.#readOrder(pending);
    const isStillOpen = this.getState().pending?.requestId === pending.requestId;
    if (!isStillOpen || !isMatchingShopOrder(order, pending)) return;
    await this.run(() => this.#finish(pending, order));
  };

  /** Sends the pending request again, if the service has never got it. */
  readonly retryPending = () =>
    this.#runPending(async (pending) => {
      const order = await this.#findOrder(pending);
      await this.#finish(pending, order ?? (await this.#submit(pending, true)));
    });

  /** Gives the pending request up, unless it has been carried out after all. */
  readonly discardPending = () =>
    this.#runPending(async (pending) => {
      if (!this.getState().canDiscard) return;
      const order = await this.#findOrder(pending);
      if (order && isMatchingShopOrder(order, pending)) return this.#finish(pending, order);
      await this.clearPending(pending.requestId);
      // What was refused may cost something else now.
      await this.reload();
    });

  /** The invitation section settles its own. */
  #runPending(operation: (pending: PendingShopOperation) => Promise<void>): Promise<void> {
    return this.run(async () => {
      const { pending } = this.getState();
      if (pending && pending.kind !== 'invitation') await operation(pending);
    });
  }

  async #buy(asked: PendingShopOperation): Promise<void> {
    this.change({ completed: undefined });
    await this.#finish(asked, await this.#submit(asked, false));
  }

  #submit(asked: PendingShopOperation, isRetry: boolean): Promise<ShopOrder> {
    const { requestId } = asked;
    return this.attempt(asked, isRetry, async (retain) => {
      if (asked.kind === 'purchase') {
        const { productId, version } = asked.input;
        await retain();
        return this.#enter().shop.purchase({ productId, version, requestId });
      }
      const { config } = this.getState();
      if (!config || asked.kind === 'invitation') throw new Error('SHOP_CONFIG_REQUIRED');
      const { asset, points, ratioVersion, ratio } = asked.input;
      const pinned = { ratioVersion, ratios: { ...config.ratios, [asset]: ratio } };
      return this.#ports.topup({ requestId, asset, points }, pinned, retain);
    });
  }

  async #lookUp(pending: PendingShopOperation): Promise<ShopOrder> {
    const order = await this.#readOrder(pending);
    // Something else was done than was asked for: that is all that will ever come of it.
    if (!isMatchingShopOrder(order, pending)) this.change({ canDiscard: true });
    return order;
  }

  async #readOrder({ kind, requestId }: PendingShopOperation): Promise<ShopOrder> {
    const operation = kind === 'recharge' ? 'topup' : 'purchase';
    const order = await this.#enter().shop.order(requestId, operation);
    this.requireCurrent();
    return order;
  }

  /** Undefined where the service has never got the request. */
  async #findOrder(pending: PendingShopOperation): Promise<ShopOrder | undefined> {
    try {
      return await this.#lookUp(pending);
    } catch (error) {
      const isUnknown = error instanceof ShopRequestError && error.status === 404;
      if (isUnknown && error.code === 'SHOP_NOT_FOUND') return undefined;
      throw error;
    }
  }

  async #finish(asked: PendingShopOperation, order: ShopOrder): Promise<void> {
    this.requireCurrent();
    requireMatchingShopOrder(order, asked);
    await this.clearPending(asked.requestId);
    this.change({ completed: order });
    await this.reloadAfterOrder();
  }

  /**
   * What the page shows is from before: nothing is sold by it until it is read anew. That it can't be
   * read is no failure of the order.
   */
  readonly reloadAfterOrder = async (): Promise<void> => {
    this.change({ ready: false });
    await this.reload().catch(this.#ports.onError);
  };

  /** A step of an operation: what is pending, and what the shop, the points and the wallet are now. */
  readonly reload = async (): Promise<void> => {
    const { scope, shop } = this.#enter();
    const hasChanged = this.watchOrders();
    await this.loadPending();
    const [config, points, inventory, wallet] = await Promise.all([
      shop.config(),
      shop.points(),
      shop.inventory(),
      this.#ports.readWallet(scope),
    ]);
    this.requireCurrent();
    // This may be from before the order.
    if (hasChanged()) return this.reload();
    const { activities, points: before } = this.getState();
    const isSame = before?.purchased === points.purchased && before.gifted === points.gifted;
    const known = isSame ? activities : undefined;
    const read = { config, points, inventory, wallet, activities: known };
    this.change({ ...read, ready: true, error: undefined });
  };

  #enter(): { scope: ShopScope; shop: SocialShopApi } {
    this.requireCurrent();
    const scope = this.#ports.scopeForCurrent();
    return { scope, shop: this.#ports.openShop(scope) };
  }
}
