import BigNumber from 'bignumber.js';
import { refusal } from '../wallet-core/envelope';
import { toBusinessDay } from './ticketTime';

/**
 * Tickets by their tier; "sealed" are those in boxes, "legacy" the fractions from before Tickets were
 * whole.
 */
export type TicketAsset =
  'T1' | 'T2' | 'T3' | 'sealed' | 'legacy' | 'pts' | 'cash' | 'usdt' | 'rwa';

export type Balance = { available: BigNumber; frozen: BigNumber };

/** What a booking adds to a balance; negative amounts take away. */
export type Entry = {
  asset: TicketAsset;
  available?: BigNumber.Value;
  frozen?: BigNumber.Value;
};

export type Movement = {
  id: number;
  asset: TicketAsset;
  kind: string;
  change: string;
  time: number;
};

const NOTHING: Balance = { available: new BigNumber(0), frozen: new BigNumber(0) };

/** What one person owns, and how it came about. */
export class TicketAccount {
  /** The oldest first. */
  readonly movements: Movement[] = [];
  private readonly balances = new Map<TicketAsset, Balance>();

  constructor(
    readonly userId: number,
    readonly address: string,
  ) {}

  balance(asset: TicketAsset): Balance {
    return this.balances.get(asset) ?? NOTHING;
  }

  /**
   * The only way to change balances: all entries count, or none if one asks for more than there is.
   * What is frozen or released only changes sides and is no movement. One entry for each asset.
   */
  book(kind: string, time: number, entries: readonly Entry[]): void {
    const changed = entries.map(({ asset, available = 0, frozen = 0 }) => {
      const before = this.balance(asset);
      const after = {
        available: before.available.plus(available),
        frozen: before.frozen.plus(frozen),
      };
      if (after.available.isNegative() || after.frozen.isNegative()) {
        throw refusal(`Insufficient balance: ${asset}`);
      }
      return { asset, after, change: new BigNumber(available).plus(frozen) };
    });
    for (const { asset, after, change } of changed) {
      this.balances.set(asset, after);
      if (change.isZero()) continue;
      const id = this.movements.length + 1;
      this.movements.push({ id, asset, kind, change: change.toFixed(), time });
    }
  }

  /** Of all tiers. */
  countTickets(): BigNumber {
    const tiers = (['T1', 'T2', 'T3'] as const).map((tier) => this.balance(tier));
    return BigNumber.sum(...tiers.flatMap(({ available, frozen }) => [available, frozen]));
  }

  /** What movements of these kinds have brought, on all days or on one. */
  sumOf(kinds: readonly string[], businessDay?: string): string {
    return BigNumber.sum(
      0,
      ...this.movements
        .filter(({ kind }) => kinds.includes(kind))
        .filter(({ time }) => !businessDay || toBusinessDay(time) === businessDay)
        .map(({ change }) => change),
    ).toFixed();
  }
}
