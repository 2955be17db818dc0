import type { PendingShopOperation } from '@/im/model/money/pendingShopOperation';
import type { SocialWalletState } from '@/im/model/money/redPacketRecords';
import type {
  ShopActivity,
  ShopConfig,
  ShopInventory,
  ShopOrder,
  ShopPoints,
} from '@/im/model/money/shopRecords';
import type { ShopErrorKey } from './shopErrorKey';

export interface SocialShopState {
  readonly config: ShopConfig | undefined;
  readonly points: ShopPoints | undefined;
  readonly inventory: ShopInventory | undefined;
  /** Missing where the social wallet is closed to the user, too. */
  readonly wallet: SocialWalletState | undefined;
  /** What happened to the points, the latest first; missing until it was asked for since they changed. */
  readonly activities: readonly ShopActivity[] | undefined;
  readonly hasMore: boolean;
  /** Asked for, and nobody knows yet whether it was done: nothing else is bought meanwhile. */
  readonly pending: PendingShopOperation | undefined;
  /** The pending request can't be carried out any more, so it may be given up. */
  readonly canDiscard: boolean;
  /** The last order that was finished or looked up. */
  readonly completed: ShopOrder | undefined;
  /** An operation runs: no other one starts. */
  readonly busy: boolean;
  readonly error: ShopErrorKey | undefined;
  /** All has been read since the last order, and since the page came to the front. */
  readonly ready: boolean;
}

export const EMPTY_SHOP: SocialShopState = {
  config: undefined,
  points: undefined,
  inventory: undefined,
  wallet: undefined,
  activities: undefined,
  hasMore: false,
  pending: undefined,
  canDiscard: false,
  completed: undefined,
  busy: false,
  error: undefined,
  ready: false,
};
