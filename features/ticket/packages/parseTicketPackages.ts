/*
 * Parses a page of the user's packages and checks that its figures agree with each other and with
 * the question asked. `parseTicketPackages` settles the page, the status and the business day
 * first and then hands each item to `parsePackage`. That one reads the fields, leaves the origin
 * to `packageSource` and `parsePackageSourceDetails`, and applies the rules that span several
 * fields. A single unsound package throws, so a page comes back whole or not at all.
 */
import BigNumber from 'bignumber.js';
import { ticketBusinessDay } from '../shared/ticketClock';
import { ticketAmount, ticketRecord, ticketTime } from '../ticketValues';
import {
  ENDED_PACKAGE_STATUSES,
  PACKAGE_DECISIONS,
  PACKAGE_EXPIRY_REASONS,
  PACKAGE_KINDS,
  PACKAGE_STATUSES,
  type TicketPackage,
  type TicketPackagePage,
  type TicketPackageQueryStatus,
  type TicketPackageStatus,
  type TicketPackageToday,
} from './packageRecords';
import { packageSource, parsePackageSourceDetails } from './packageSource';
import {
  invalidPackage,
  oneOf,
  orNull,
  packageId,
  packageNumber,
  positiveAmount,
  readPage,
  requireTicketPackageQuery,
} from './packageValues';

type Fields = Record<string, unknown>;

/** `page` and `status` are those that were asked for; the service repeats them. */
export function parseTicketPackages(
  value: unknown,
  page: number,
  status: TicketPackageQueryStatus,
): TicketPackagePage {
  // `readPage` checks the page number again but knows nothing of the status, which is checked only
  // here.
  requireTicketPackageQuery(page, status);
  const { answer, nextPage, items } = readPage(value, page);
  const serverTime = ticketTime(answer.serverTime);
  // The day is worked out from the service's own time and must equal the day that it states, so
  // the two can't disagree in the result.
  const businessDay = ticketBusinessDay(serverTime);
  if (answer.status !== status || answer.businessDay !== businessDay) throw invalidPackage();
  return {
    page,
    nextPage,
    status,
    serverTime,
    businessDay,
    items: items.map((item) => parsePackage(item, status)),
  };
}

function parsePackage(value: unknown, query: TicketPackageQueryStatus): TicketPackage {
  const record = ticketRecord(value);
  const kind = oneOf(PACKAGE_KINDS, record.kind);
  const outputs = {
    totalOutputPTS: positiveAmount(record.totalOutputPTS),
    paidOutputPTS: ticketAmount(record.paidOutputPTS),
    remainingOutputPTS: ticketAmount(record.remainingOutputPTS),
    todayPayoutPTS: orNull(record.todayPayoutPTS, positiveAmount),
  };
  const source = packageSource(record, kind);
  // Unlike the fields read with `orNull`, this one may be missing altogether.
  const requiredTickets = record.requiredTickets == null ? null : packageId(record.requiredTickets);
  const today = packageDecision(record);
  const status = oneOf(PACKAGE_STATUSES, record.status);
  const end = parseEnd(record, status);
  // Only an exclusive airdrop may ask for Tickets: a number given with another source, or with
  // none recorded, fails the package.
  const isSound =
    fitsQuery(status, query) &&
    areOutputsSound(outputs, status) &&
    (requiredTickets === null || source.sourceType === 'exclusive_airdrop');
  if (!isSound) throw invalidPackage();
  return {
    id: packageId(record.id),
    packageNo: packageNumber(record.packageNo),
    kind,
    status,
    principalPTS: ticketAmount(record.principalPTS),
    dailyOutputPTS: ticketAmount(record.dailyOutputPTS),
    ...outputs,
    ...end,
    ...source,
    ...parsePackageSourceDetails(record, outputs.totalOutputPTS),
    requiredTickets,
    ...today,
    createdAt: ticketTime(record.createdAt),
  };
}

function packageDecision(record: Fields): TicketPackageToday {
  const today = {
    todayDecision: orNull(record.todayDecision, (value) => oneOf(PACKAGE_DECISIONS, value)),
    todayHoldingPTS: orNull(record.todayHoldingPTS, ticketAmount),
    todayStandardTickets: orNull(record.todayStandardTickets, ticketAmount),
    todayCoefficient: orNull(record.todayCoefficient, ticketAmount),
    todayCutoffAt: orNull(record.todayCutoffAt, ticketTime),
  };
  // The five values come together or not at all: a decision whose cutoff is still null makes four
  // known ones and throws.
  const known = Object.values(today).filter((value) => value !== null).length;
  if (known !== 0 && known !== Object.keys(today).length) throw invalidPackage();
  return today;
}

function parseEnd(
  record: Fields,
  status: TicketPackageStatus,
): Pick<TicketPackage, 'expiredAt' | 'expiryReason'> {
  const expiredAt = record.expiredAt == null ? null : ticketTime(record.expiredAt);
  const expiryReason =
    record.expiryReason == null ? null : oneOf(PACKAGE_EXPIRY_REASONS, record.expiryReason);
  const hasBoth = expiredAt !== null && expiryReason !== null;
  if (hasBoth !== (status === 'expired')) throw invalidPackage();
  return { expiredAt, expiryReason };
}

function fitsQuery(status: TicketPackageStatus, query: TicketPackageQueryStatus): boolean {
  if (query === 'all') return true;
  // No package has 'inactive' as its own status, so comparing the two directly would turn every
  // item away.
  if (query === 'inactive') return ENDED_PACKAGE_STATUSES.some((ended) => ended === status);
  return status === query;
}

function areOutputsSound(
  outputs: Pick<
    TicketPackage,
    'totalOutputPTS' | 'paidOutputPTS' | 'remainingOutputPTS' | 'todayPayoutPTS'
  >,
  status: TicketPackageStatus,
): boolean {
  const { totalOutputPTS, paidOutputPTS, remainingOutputPTS, todayPayoutPTS } = outputs;
  // With 150 in total and 30 paid, exactly 120 must remain, and today's payout may be 30 at most,
  // since it is part of what has been paid. A completed package has nothing left. BigNumber keeps
  // the decimal strings exact where plain numbers could be off by a fraction.
  return (
    BigNumber(totalOutputPTS).minus(paidOutputPTS).eq(remainingOutputPTS) &&
    (status !== 'completed' || BigNumber(remainingOutputPTS).isZero()) &&
    (todayPayoutPTS === null || BigNumber(todayPayoutPTS).lte(paidOutputPTS))
  );
}
