import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { PendingShopOperation } from '@/im/model/money/pendingShopOperation';
import { shopMayReleasePending } from '@/im/model/money/shopRules';
import { ShopRequestError } from '@/im/requests/money/shopRequest';
import type { PendingRecordStore } from '@/im/session/money/pendingRecord';
import { shopErrorKey } from './shopErrorKey';
import { EMPTY_SHOP, type SocialShopState } from './socialShopState';

export interface ShopOperationPorts {
  /** Names the user and the wallet that the shop belongs to. */
  readonly scopeKey: string;
  readonly pending: PendingRecordStore<PendingShopOperation>;
  /** Throws once the user isn't the one for whom the shop was opened. */
  requireIdentity(): void;
  /** On the monotonic clock. */
  now(): number;
  onError(error: unknown): void;
}

/** A request that didn't arrive by then won't. */
const LATEST_ARRIVAL_MS = 60_000;

/** Rises with whatever changes the pending orders, on any page of the shop. */
let orderChanges = 0;

/**
 * Runs one operation of the shop at a time. Whatever spends points or money is written down before it is
 * asked for, and stays until its outcome is known, so that nothing is paid twice.
 */
export abstract class ShopOperations extends StateHolder<SocialShopState> {
  readonly #ports: ShopOperationPorts;
  #isOpen = false;
  #running: symbol | undefined;
  /** When the last request left that may still be on its way. */
  #sentAt = 0;
  #discardTimer: ReturnType<typeof setTimeout> | undefined;
  /** Nobody knows whether the running operation has failed, and what it left pending says so. */
  #isUnheard = false;

  constructor(ports: ShopOperationPorts) {
    super(EMPTY_SHOP);
    this.#ports = ports;
  }

  /** Loads all anew, and gives a function that abandons what runs. */
  readonly open = (): (() => void) => {
    this.#isOpen = true;
    this.change(EMPTY_SHOP);
    this.refresh();
    return () => {
      this.#isOpen = false;
      this.#running = undefined;
      clearTimeout(this.#discardTimer);
    };
  };

  abstract readonly refresh: () => Promise<void>;

  /** Runs an operation unless one runs, and shows how it failed. */
  readonly run = async (operation: () => Promise<void>): Promise<void> => {
    if (this.#running || !this.#isOpen) return;
    const mine = Symbol('operation');
    this.#running = mine;
    this.#isUnheard = false;
    this.change({ busy: true, error: undefined });
    try {
      await operation();
    } catch (error) {
      if (this.#running === mine && this.#isCurrent()) {
        this.#ports.onError(error);
        if (!this.#isUnheard) this.change({ error: shopErrorKey(error) });
      }
    } finally {
      if (this.#running === mine) {
        this.#running = undefined;
        this.change({ busy: false });
      }
    }
  };

  /** For steps of an operation: throws once its result interests nobody. */
  readonly requireCurrent = (): void => {
    if (!this.#isOpen) throw new Error('NATIVE_IM_IDENTITY_STALE');
    this.#ports.requireIdentity();
  };

  readonly requireNothingPending = (): void => {
    if (this.getState().pending) throw new Error('SHOP_PENDING_EXISTS');
  };

  /**
   * Sends what spends points or money, for the first time or again, and judges a refusal. `send` calls
   * `retain` right before the request leaves.
   */
  readonly attempt = async <T>(
    asked: PendingShopOperation,
    isRetry: boolean,
    send: (retain: () => Promise<void>) => Promise<T>,
  ): Promise<T> => {
    const sentBefore = this.#sentAt;
    let hasLeft = false;
    try {
      return await send(async () => {
        if (!isRetry) await this.#retain(asked);
        this.#noteSent();
        hasLeft = true;
      });
    } catch (error) {
      // Whoever can't or won't sign once more may give it up, too.
      if (isRetry && !hasLeft) this.#offerDiscard();
      if (!(error instanceof ShopRequestError)) {
        this.#isUnheard = hasLeft && !isRetry;
        throw error;
      }
      if (shopMayReleasePending(isRetry, error.status, error.code)) {
        await this.clearPending(asked.requestId);
      }
      if (!isRetry || !error.definitelyRejected) throw error;
      // The repeat is over, but an earlier request may still arrive.
      this.#sentAt = sentBefore;
      this.#offerDiscard();
      throw new ShopRequestError('SHOP_ORIGINAL_STILL_PENDING', error.status, error);
    }
  };

  readonly clearPending = async (requestId: string): Promise<void> => {
    orderChanges += 1;
    await this.#ports.pending.remove(this.#ports.scopeKey, requestId);
    this.requireCurrent();
    this.#show(undefined);
  };

  /** Gives what tells whether an order has changed something since. */
  protected watchOrders(): () => boolean {
    const before = orderChanges;
    return () => before !== orderChanges;
  }

  /** Shows what an earlier visit has left open. */
  protected async loadPending(): Promise<void> {
    const pending = await this.#ports.pending.load(this.#ports.scopeKey);
    this.requireCurrent();
    this.#show(pending ?? undefined);
  }

  async #retain(asked: PendingShopOperation): Promise<void> {
    orderChanges += 1;
    const saved = await this.#ports.pending.save(this.#ports.scopeKey, asked);
    this.requireCurrent();
    this.#show(saved);
  }

  #show(pending: PendingShopOperation | undefined): void {
    if (pending?.requestId === this.getState().pending?.requestId) return;
    this.change({ pending });
    // Nobody knows when a request of an earlier visit left.
    this.#noteSent();
  }

  #noteSent(): void {
    this.#sentAt = this.#ports.now();
    clearTimeout(this.#discardTimer);
    this.change({ canDiscard: false });
  }

  #offerDiscard(): void {
    const left = this.#sentAt + LATEST_ARRIVAL_MS - this.#ports.now();
    clearTimeout(this.#discardTimer);
    if (left <= 0) this.change({ canDiscard: true });
    else this.#discardTimer = setTimeout(() => this.#offerDiscard(), left);
  }

  #isCurrent(): boolean {
    try {
      this.requireCurrent();
      return true;
    } catch {
      return false;
    }
  }
}
