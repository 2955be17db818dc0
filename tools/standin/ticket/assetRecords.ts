/*
 * Turns a funds account into the records that clients read: balances, a daily summary, activities
 * and Ticket holdings. Amounts leave as decimal strings, so that no precision is lost on the way.
 * The functions read the account and leave it unchanged, and the business day follows from the
 * time handed in.
 */
import type BigNumber from 'bignumber.js';
import { invalidRequest } from '../wallet-core/envelope';
import { pageOf } from './orderRecords';
import type { Movement, TicketAccount, TicketAsset } from './TicketAccount';
import { TICKETS_PER_BOX } from './TicketBoxes';
import { DAY, toBusinessDay, toTicketTime } from './ticketTime';

/** Kinds of movements that the summary counts. */
export const YIELD = 'ticket_yield';
export const PACKAGE_PAYOUT = 'package_payout';

/** With what each Ticket earns a day, of its price. */
export const TIERS = [
  ['T1', '0.005'],
  ['T2', '0.006'],
  ['T3', '0.007'],
] as const;

/**
 * One asset name of the query may cover several assets of the books: `ticket` gathers the three
 * tiers and the legacy Tickets. Names missing here are refused by toActivities().
 */
const ACTIVITIES: Record<string, readonly TicketAsset[]> = {
  ticket: ['T1', 'T2', 'T3', 'legacy'],
  pts: ['pts'],
  cash: ['cash'],
  usdt: ['usdt'],
  rwa: ['rwa'],
};

export function toAccountRecord(account: TicketAccount) {
  // toFixed() without a number of places keeps all decimals and avoids the exponent notation that
  // toString() may choose.
  const amounts = (asset: TicketAsset) => {
    const { available, frozen } = account.balance(asset);
    return [available.toFixed(), frozen.toFixed()];
  };
  const [availableStandard, frozenStandard] = amounts('T1');
  const [ptsAvailable, ptsFrozen] = amounts('pts');
  const [ticketCashAvailable, ticketCashFrozen] = amounts('cash');
  const [usdtAvailable, usdtFrozen] = amounts('usdt');
  const [goldenRwaAvailable, goldenRwaFrozen] = amounts('rwa');
  return {
    ...{ availableStandard, frozenStandard, ptsAvailable, ptsFrozen },
    ...{ ticketCashAvailable, ticketCashFrozen, usdtAvailable, usdtFrozen },
    ...{ goldenRwaAvailable, goldenRwaFrozen },
    holdings: toHoldings(account),
  };
}

/**
 * The two kinds of yesterday's credit are given separately and together: 3 from Tickets and 2 from
 * packages make a ptsYesterdayCredited of 5. The sealed balance counts Tickets, so it is divided
 * by TICKETS_PER_BOX to get boxes.
 */
export function toSummary(
  account: TicketAccount,
  now: number,
  counts: { activePackageCount: number },
): unknown {
  const yesterday = toBusinessDay(now - DAY);
  return {
    ticketYieldCreditedPTS: account.sumOf([YIELD]),
    ticketYieldYesterdayPTS: account.sumOf([YIELD], yesterday),
    ptsYesterdayCredited: account.sumOf([YIELD, PACKAGE_PAYOUT], yesterday),
    packageYesterdayPTS: account.sumOf([PACKAGE_PAYOUT], yesterday),
    activePackageCount: String(counts.activePackageCount),
    sealedBoxCount: account.balance('sealed').available.div(TICKETS_PER_BOX).toFixed(),
    businessDay: toBusinessDay(now),
    serverTime: toTicketTime(now),
  };
}

export function toActivities(account: TicketAccount, query: URLSearchParams): unknown {
  const asset = query.get('asset') ?? '';
  const parts = ACTIVITIES[asset];
  if (!parts) throw invalidRequest(`Unknown asset: ${asset}`);
  // filter() makes a new array, so the reverse() below turns the copy around and leaves the
  // account's own movements in order.
  const movements = account.movements.filter((movement) => parts.includes(movement.asset));
  return { asset, ...pageOf(query, movements.reverse(), toActivity) };
}

function toActivity({ id, asset, kind, change, time }: Movement): unknown {
  const basis = asset === 'legacy' ? 'legacy_ticket_balance' : 'whole_ticket';
  // For other assets this is false, and spreading false adds no quantityBasis to the record.
  const isTicket = ACTIVITIES.ticket?.includes(asset);
  return {
    id: String(id),
    kind,
    change,
    createdAt: toTicketTime(time),
    ...(isTicket && { quantityBasis: basis }),
  };
}

/** Only T1 Tickets can be traded; the others are held. */
function toHoldings(account: TicketAccount): unknown {
  // Frozen Tickets still belong to the owner, so they count as held.
  const held = (tier: TicketAsset): BigNumber => {
    const { available, frozen } = account.balance(tier);
    return available.plus(frozen);
  };
  // Read for T1 alone. With 3 available and 2 frozen, T1 shows 5 held, 3 available and 2 frozen,
  // while a T2 balance of the same size shows 5 held and '0' for the other two.
  const { available, frozen } = account.balance('T1');
  return {
    basis: 'revealed_entitlements',
    inventoryBasis: 't1_entitlement_v1',
    quantityUnit: 'ticket',
    revealedQuantity: account.countTickets().toFixed(),
    sealedQuantity: account.balance('sealed').available.toFixed(),
    tradingEnabled: true,
    tiers: TIERS.map(([tier, baseDailyRate]) => ({
      tier,
      heldQuantity: held(tier).toFixed(),
      baseDailyRate,
      availableQuantity: tier === 'T1' ? available.toFixed() : '0',
      frozenQuantity: tier === 'T1' ? frozen.toFixed() : '0',
      averageCost: null,
      currentPrice: null,
      marketValue: null,
    })),
  };
}
