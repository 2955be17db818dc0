/*
 * Shapes packages, offers and payouts into the records that clients get, and decides which
 * statuses they may filter by. Amounts become texts, moments become ticket times, and what doesn't
 * apply is null. A package record builds on its offer and adds the outcome of today's settlement,
 * which depends on the `now` handed in.
 */
import type { PackagePayout, PtsPackage } from './PtsPackages';
import { dailyOutputOf, type PackageTerms } from './packageTerms';
import { toBusinessDay, toTicketTime } from './ticketTime';

const STATUSES = ['producing', 'completed', 'expired', 'terminated'];

/** Whether people can ask for packages by this status. */
export function isPackageFilter(status: string, knowsInactive: boolean): boolean {
  // "inactive" is accepted only where the caller says that it is known; otherwise it is refused
  // like a misspelt status.
  return status === 'all' || STATUSES.includes(status) || (status === 'inactive' && knowsInactive);
}

export function fitsFilter({ status }: PtsPackage, filter: string): boolean {
  // No package has the status "inactive": it gathers whatever is no longer producing.
  return filter === 'all' || status === filter || (filter === 'inactive' && status !== 'producing');
}

/**
 * The daily output follows from the policy: a basic package with a total of 150 at 2% gives "3".
 */
export function toOffer(terms: PackageTerms) {
  return {
    kind: terms.kind,
    principalPTS: String(terms.principal),
    totalOutputPTS: String(terms.total),
    dailyOutputPTS: dailyOutputOf(terms).toFixed(),
  };
}

export function toPackageRecord(item: PtsPackage, now: number) {
  // What remains is the total less what was paid: 150 with 30 paid leaves "120". This also holds
  // for a package that ended early, whose remainder doesn't drop to zero.
  const { id, number, terms, status, paid, endedAt } = item;
  const { sourceType, releasePolicy, total, requiredTickets } = terms;
  const isExpired = status === 'expired';
  return {
    ...toOffer(terms),
    id: String(id),
    packageNo: number,
    status,
    paidOutputPTS: paid.toFixed(),
    remainingOutputPTS: paid.negated().plus(total).toFixed(),
    sourceType,
    releasePolicy,
    sourceBasisPTS: sourceType && String(total),
    ...(sourceType === 'ticket_cash' && {
      sourceRef: `TC${number.slice(2, -3)}`,
      sourceGrossPTS: String(total + 20),
      sourceOffsetPTS: '20',
    }),
    requiredTickets: requiredTickets ? String(requiredTickets) : null,
    expiredAt: isExpired && endedAt ? toTicketTime(endedAt) : null,
    expiryReason: isExpired ? 'ticket_sold' : null,
    ...toToday(item, now),
    createdAt: toTicketTime(item.time),
  };
}

export function toPayoutRecord({ id, item, time, amount }: PackagePayout) {
  // Packages without a recorded source have a null coefficient as well.
  const { sourceType, releasePolicy, kind } = item.terms;
  return {
    id: String(id),
    packageNo: item.number,
    kind,
    sourceType,
    releasePolicy,
    coefficient: sourceType && '1',
    settleDate: toBusinessDay(time),
    ptsAmount: amount.toFixed(),
    createdAt: toTicketTime(time),
  };
}

/**
 * Spread into the record when today has no settlement, so that the same fields are there either
 * way.
 */
const UNSETTLED = {
  todayPayoutPTS: null,
  todayHoldingPTS: null,
  todayStandardTickets: null,
  todayCoefficient: null,
  todayDecision: null,
  todayCutoffAt: null,
};

function toToday({ lastSettlement, terms }: PtsPackage, now: number) {
  if (!lastSettlement) return UNSETTLED;
  const { time, decision, holding, tickets } = lastSettlement;
  // Yesterday's settlement must not pass for today's. Business days change at midnight in UTC+8,
  // which is 16:00 in UTC.
  if (toBusinessDay(time) !== toBusinessDay(now)) return UNSETTLED;
  // Without a credit the payout is null and the coefficient "0", but the holding and the Tickets
  // that were counted are still told.
  const isCredited = decision === 'credited';
  return {
    todayPayoutPTS: isCredited ? dailyOutputOf(terms).toFixed() : null,
    todayHoldingPTS: holding.toFixed(),
    todayStandardTickets: tickets.toFixed(),
    todayCoefficient: isCredited ? '1' : '0',
    todayDecision: decision,
    todayCutoffAt: toTicketTime(time),
  };
}
