/*
 * Pays points for each daily snapshot before which the account had watched the video of that day.
 * Every account has a diary with its check-ins, its payouts and the last snapshot settled;
 * advance() walks each diary on from there, and pay() works out the points from the Tickets held
 * at that moment. recallPast() has to run first for an account, because it creates the diary that
 * the other methods look up.
 */
import BigNumber from 'bignumber.js';
import type { Conditions } from '../conditions';
import { TIERS, YIELD } from './assetRecords';
import { toPrice } from './candles';
import { priceAt } from './priceCourse';
import type { TicketAccount, TicketAsset } from './TicketAccount';
import { toCents } from './TicketMarket';
import { DAY, nextSnapshot, startOfBusinessDay, toBusinessDay, toTicketTime } from './ticketTime';

const PAST_DAYS = 25;
/** So many days ago newcomers forgot to watch. */
const MISSED_DAYS = [4, 9, 10, 17];
/**
 * Shortens only the list that status() shows; older check-ins stay in the diary.
 */
const MAX_CHECKINS = 62;

type Payout = { id: number; time: number; points: BigNumber; price: number; tickets: BigNumber };

type Diary = {
  /** When the video of each business day was watched to its end. */
  checkins: Map<string, number>;
  /** The oldest first. */
  payouts: Payout[];
  /** The last snapshot that was settled. */
  settledAt: number;
};

/** Pays points for the Tickets that were held at the snapshot of a day whose video was watched. */
export class TicketYields {
  private readonly diaries = new Map<TicketAccount, Diary>();
  /**
   * Shared by all accounts, so no two payouts have the same id.
   */
  private lastPayout = 0;

  constructor(private readonly conditions: Conditions) {}

  recallPast(account: TicketAccount): void {
    const now = this.conditions.now();
    const checkins = new Map<string, number>();
    // Counts down so that the oldest day enters the map first; status() relies on that order when
    // it reverses the check-ins.
    for (let days = PAST_DAYS; days > 0; days -= 1) {
      // The middle of the business day, which lies before the snapshot hour that status() works
      // with.
      const noon = startOfBusinessDay(now) - days * DAY + DAY / 2;
      if (!MISSED_DAYS.includes(days)) checkins.set(toBusinessDay(noon), noon);
    }
    // Starts where the first recalled day begins, so the walk in advance() goes through the whole
    // recalled past.
    const settledAt = startOfBusinessDay(now) - PAST_DAYS * DAY;
    this.diaries.set(account, { checkins, payouts: [], settledAt });
    // Past Tickets have to be booked on the account before this: a settled snapshot isn't visited
    // again, so movements added later with an earlier time earn nothing for it.
    this.advance();
  }

  checkIn(account: TicketAccount): void {
    const now = this.conditions.now();
    this.diaryOf(account).checkins.set(toBusinessDay(now), now);
  }

  hasCheckedIn(account: TicketAccount): boolean {
    return this.diaryOf(account).checkins.has(toBusinessDay(this.conditions.now()));
  }

  advance(): void {
    for (const [account, diary] of this.diaries) {
      // Several snapshots may have passed since the last call. After three days without one, three
      // are settled here in turn, the oldest first.
      for (;;) {
        const snapshot = nextSnapshot(diary.settledAt);
        if (snapshot > this.conditions.now()) break;
        // Moves on whether or not anything is paid. Otherwise a missed day would keep the loop
        // from ending.
        diary.settledAt = snapshot;
        const watchedAt = diary.checkins.get(toBusinessDay(snapshot));
        // A video watched after the snapshot doesn't earn that day's payout.
        if (watchedAt !== undefined && watchedAt <= snapshot) this.pay(account, diary, snapshot);
      }
    }
  }

  /** The newest first. */
  payoutsOf(account: TicketAccount): Payout[] {
    // Copies first, because reverse() works in place and would turn the diary's own list around.
    return [...this.diaryOf(account).payouts].reverse();
  }

  status(account: TicketAccount, locale: string): unknown {
    const now = this.conditions.now();
    const businessDay = toBusinessDay(now);
    // 22 hours after the business day began. It stays on today's snapshot once that has passed,
    // which the 'missed' state needs.
    const snapshot = startOfBusinessDay(now) + DAY - 2 * (DAY / 24);
    const { checkins } = this.diaryOf(account);
    const watchedAt = checkins.get(businessDay);
    const today = this.payoutsOf(account).find(({ time }) => toBusinessDay(time) === businessDay);
    // A late viewing leaves this false, so the answer can have videoCompleted true and
    // watchRequirement 'missed' together.
    const isMet = watchedAt !== undefined && watchedAt <= snapshot;
    return {
      locale,
      businessDay,
      serverTime: toTicketTime(now),
      videoCompleted: watchedAt !== undefined,
      completedAt: watchedAt === undefined ? null : toTicketTime(watchedAt),
      watchRequirement: isMet ? 'met' : now < snapshot ? 'pending' : 'missed',
      watchingEnabled: this.conditions.ticket.video,
      payoutsEnabled: true,
      snapshotAt: toTicketTime(snapshot),
      settlementStatus: today ? 'credited' : 'unsettled',
      todayPayout: today ? toPayoutRecord(today) : null,
      recentCheckins: [...checkins]
        .reverse()
        .slice(0, MAX_CHECKINS)
        .map(([day, time]) => ({ businessDay: day, completedAt: toTicketTime(time) })),
    };
  }

  private diaryOf(account: TicketAccount): Diary {
    const diary = this.diaries.get(account);
    // Reached when recallPast() hasn't run for the account.
    if (!diary) throw new Error(`No diary for ${account.address}`);
    return diary;
  }

  private pay(account: TicketAccount, { payouts }: Diary, time: number): void {
    const { price: held } = this.conditions.ticket;
    // A price set in the conditions counts as it is at settling, even for an older snapshot;
    // without one, the price of the snapshot itself is used.
    const price = held ? toCents(held) : priceAt(time);
    const counts = TIERS.map(([tier, rate]) => ({ rate, held: countAt(account, tier, time) }));
    const tickets = BigNumber.sum(...counts.map((count) => count.held));
    const rates = BigNumber.sum(...counts.map((count) => count.held.times(count.rate)));
    // The price is in cents, so if the Tickets times their rates add up to 2, a price of 1400
    // gives 28 points.
    const points = rates.times(price).div(100);
    account.book(YIELD, time, [{ asset: 'pts', available: points }]);
    this.lastPayout += 1;
    // Keeps the plain number of Tickets, without the rates. A day with no Tickets is recorded too,
    // with 0 points.
    payouts.push({ id: this.lastPayout, time, points, price, tickets });
  }
}

export function toPayoutRecord({ id, time, points, price, tickets }: Payout) {
  return {
    id: String(id),
    settleDate: toBusinessDay(time),
    createdAt: toTicketTime(time),
    ptsAmount: points.toFixed(),
    closePrice: toPrice(price),
    standardShares: tickets.toFixed(),
    basis: 't1_entitlement_v1',
  };
}

/** What was held at a moment of the past. */
function countAt(account: TicketAccount, tier: TicketAsset, moment: number): BigNumber {
  // Adds up the movements instead of reading the balance, because the snapshot may lie well before
  // now. A movement at the very moment of the snapshot counts.
  const changes = account.movements
    .filter(({ asset, time }) => asset === tier && time <= moment)
    .map(({ change }) => change);
  // The leading 0 gives the sum a value when there are no movements.
  return BigNumber.sum(0, ...changes);
}
