import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type {
  InvitationCandidate,
  InvitationLock,
  InvitationReceipt,
} from '@/im/model/money/invitationRecords';
import type { PendingInvitation } from '@/im/model/money/pendingShopOperation';
import type { InvitationShopApi } from '@/im/requests/money/invitationShop';
import { ShopRequestError } from '@/im/requests/money/shopRequest';
import type { SocialShop } from './SocialShop';

export interface InvitationShopState {
  /** What the new code is to end in. */
  readonly suffix: string;
  readonly candidates: readonly InvitationCandidate[];
  /** How often other codes may be shown; undefined until some were asked for. */
  readonly remainingRefreshes: number | undefined;
  /** The code that is kept for the user. */
  readonly lock: InvitationLock | undefined;
  /** The user knows that the old code stops working. */
  readonly acknowledged: boolean;
  /** The user's own; "" until it is known. */
  readonly code: string;
  readonly history: readonly InvitationReceipt[];
  readonly completed: InvitationReceipt | undefined;
}

interface InvitationShopPorts {
  readonly shop: Pick<
    SocialShop,
    'run' | 'attempt' | 'clearPending' | 'requireCurrent' | 'getState' | 'reloadAfterOrder'
  >;
  /** For the user and wallet of this moment. */
  openInvitations(): InvitationShopApi;
  /** The new code is to show everywhere. */
  onIdentityChanged(): Promise<void> | void;
  now(): number;
  newRequestId(): string;
}

const START: InvitationShopState = {
  suffix: '1718',
  candidates: [],
  remainingRefreshes: undefined,
  lock: undefined,
  acknowledged: false,
  code: '',
  history: [],
  completed: undefined,
};
const NO_LOCK = { lock: undefined, acknowledged: false } as const;

/** Sells the user another invitation code; the shop runs its operations and keeps what is pending. */
export class InvitationShop extends StateHolder<InvitationShopState> {
  readonly #ports: InvitationShopPorts;

  constructor(ports: InvitationShopPorts) {
    super(START);
    this.#ports = ports;
  }

  readonly setSuffix = (text: string): void => {
    this.change({ suffix: text.replace(/\D/g, ''), ...NO_LOCK });
  };

  readonly toggleAcknowledged = (): void => {
    this.change({ acknowledged: !this.getState().acknowledged });
  };

  readonly dropLock = (): void => this.change(NO_LOCK);

  readonly load = () => this.#ports.shop.run(() => this.#load());

  /** With `refresh`, other codes than before. */
  readonly query = (refresh: boolean) =>
    this.#ports.shop.run(async () => {
      const { suffix } = this.getState();
      const found = await this.#ask((api) => api.candidates(suffix, refresh));
      this.change({ ...found, ...NO_LOCK });
    });

  readonly select = (code: string) =>
    this.#ports.shop.run(async () => {
      const lock = await this.#ask((api) => api.lock(code));
      this.change({ lock, acknowledged: false });
    });

  readonly pay = () =>
    this.#ports.shop.run(async () => {
      const { lock, acknowledged } = this.getState();
      const isPayable =
        lock !== undefined &&
        acknowledged &&
        Date.parse(lock.expiresAt) > this.#ports.now() &&
        !this.#ports.shop.getState().pending;
      if (!isPayable) throw new Error('SHOP_LOCK_EXPIRED');
      const { token, code, points, expiresAt } = lock;
      const requestId = this.#ports.newRequestId();
      const input = { token, code, points, expiresAt };
      const asked: PendingInvitation = { kind: 'invitation', requestId, input };
      await this.#finish(asked, await this.#submit(asked, false));
    });

  /** Asks what became of the pending purchase. */
  readonly queryOrder = () =>
    this.#runPending(async (asked) => this.#finish(asked, await this.#lookUp(asked)));

  /** Sends the pending purchase again, if the service has never got it. */
  readonly retry = () =>
    this.#runPending(async (asked) => {
      const receipt = await this.#findReceipt(asked);
      await this.#finish(asked, receipt ?? (await this.#submit(asked, true)));
    });

  /** Gives the pending purchase up, unless it has arrived after all. */
  readonly discard = () =>
    this.#runPending(async (asked) => {
      if (!this.#ports.shop.getState().canDiscard) return;
      const receipt = await this.#findReceipt(asked);
      if (receipt) await this.#finish(asked, receipt);
      else await this.#ports.shop.clearPending(asked.requestId);
    });

  #runPending(operation: (asked: PendingInvitation) => Promise<void>): Promise<void> {
    const { run, getState } = this.#ports.shop;
    return run(async () => {
      const { pending } = getState();
      if (pending?.kind === 'invitation') await operation(pending);
    });
  }

  #submit(asked: PendingInvitation, isRetry: boolean): Promise<InvitationReceipt> {
    return this.#ports.shop.attempt(asked, isRetry, async (retain) => {
      await retain();
      return this.#ports.openInvitations().purchase(asked.input.token, asked.requestId);
    });
  }

  #lookUp({ requestId }: PendingInvitation): Promise<InvitationReceipt> {
    return this.#ask((api) => api.order(requestId));
  }

  /** Undefined where the service has never got the request. */
  async #findReceipt(asked: PendingInvitation): Promise<InvitationReceipt | undefined> {
    try {
      return await this.#lookUp(asked);
    } catch (error) {
      if (error instanceof ShopRequestError && error.status === 404) return undefined;
      throw error;
    }
  }

  async #finish(asked: PendingInvitation, completed: InvitationReceipt): Promise<void> {
    await this.#ports.shop.clearPending(asked.requestId);
    const { code } = completed;
    const candidates = this.getState().candidates.filter((candidate) => candidate.code !== code);
    this.change({ completed, code, candidates, ...NO_LOCK });
    // It is paid for: what can't be read now is no failure of the order.
    await Promise.allSettled([this.#load(), this.#ports.onIdentityChanged()]);
    await this.#ports.shop.reloadAfterOrder();
  }

  async #load(): Promise<void> {
    const { code, history } = await this.#ask((api) => api.state());
    this.change({ code, history });
  }

  async #ask<T>(question: (api: InvitationShopApi) => Promise<T>): Promise<T> {
    const answer = await question(this.#ports.openInvitations());
    this.#ports.shop.requireCurrent();
    return answer;
  }
}
