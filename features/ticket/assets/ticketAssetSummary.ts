import { ticketBusinessDay } from '../shared/ticketClock';
import { ticketAmount, ticketRecord, ticketTime } from '../ticketValues';

const COUNT = /^(?:0|[1-9]\d*)$/;

/** What the funds account earned and holds besides its balances. */
export interface TicketAssetSummary {
  ticketYieldCreditedPTS: string;
  ticketYieldYesterdayPTS: string;
  ptsYesterdayCredited: string;
  packageYesterdayPTS: string;
  /** Whole numbers as text. */
  activePackageCount: string;
  sealedBoxCount: string;
  businessDay: string;
  serverTime: string;
}

export function parseTicketAssetSummary(value: unknown): TicketAssetSummary {
  const summary = ticketRecord(value);
  const serverTime = ticketTime(summary.serverTime);
  const businessDay = ticketBusinessDay(serverTime);
  if (summary.businessDay !== businessDay) throw new Error('Invalid Ticket asset business day');
  return {
    ticketYieldCreditedPTS: ticketAmount(summary.ticketYieldCreditedPTS),
    ticketYieldYesterdayPTS: ticketAmount(summary.ticketYieldYesterdayPTS),
    ptsYesterdayCredited: ticketAmount(summary.ptsYesterdayCredited),
    packageYesterdayPTS: ticketAmount(summary.packageYesterdayPTS),
    activePackageCount: parseCount(summary.activePackageCount),
    sealedBoxCount: parseCount(summary.sealedBoxCount),
    businessDay,
    serverTime,
  };
}

function parseCount(value: unknown): string {
  if (typeof value !== 'string' || !COUNT.test(value)) {
    throw new Error('Invalid Ticket asset count');
  }
  return value;
}
