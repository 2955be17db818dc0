/*
 * Keeps a person's points in two pots, purchased and gifted, next to the orders and ledger
 * entries. A top-up adds to the purchased pot and the other operations spend; amounts travel as
 * strings but are counted as bigint.
 */
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';

export type ShopOrder = {
  id: string;
  requestId: string;
  operation: 'purchase' | 'topup' | 'invitation';
  status: 'completed';
  points: string;
  /** What was paid, in the asset's smallest amounts. */
  units: string;
  createdAt: string;
  asset?: SocialWalletAsset;
  ratioVersion?: string;
  productId?: string;
};

/** One person's points, and all that was done with them. */
export class PointsAccount {
  /** The newest first. */
  readonly orders: ShopOrder[] = [];
  readonly entries: object[] = [];
  private purchased = 0n;
  private gifted = 0n;

  get total(): bigint {
    return this.purchased + this.gifted;
  }

  /** Gifts are spent first. */
  give(points: string): void {
    // A gift changes the total without leaving an order or an entry.
    this.gifted += BigInt(points);
  }

  findOrder(requestId: string): ShopOrder | undefined {
    return this.orders.find((order) => order.requestId === requestId);
  }

  book(order: ShopOrder): void {
    // Read before the pots change, as the entry's delta is the difference: 130 before and 80 after
    // give -50.
    const before = this.total;
    const points = BigInt(order.points);
    if (order.operation === 'topup') this.purchased += points;
    else this.spend(points);
    this.orders.unshift(order);
    this.entries.unshift({
      id: order.id,
      orderId: order.id,
      order,
      delta: (this.total - before).toString(),
      before: before.toString(),
      after: this.total.toString(),
      createdAt: order.createdAt,
    });
  }

  describe() {
    return { purchased: this.purchased.toString(), gifted: this.gifted.toString() };
  }

  /**
   * With 30 gifted and 100 purchased, spending 50 takes all 30 gifts and 20 purchased. The total
   * must cover the points, or purchased falls below zero.
   */
  private spend(points: bigint): void {
    const fromGifts = points < this.gifted ? points : this.gifted;
    this.gifted -= fromGifts;
    this.purchased -= points - fromGifts;
  }
}
