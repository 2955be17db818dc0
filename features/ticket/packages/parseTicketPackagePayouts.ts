/*
 * Turns a page of daily payouts into records, leaving the page's frame to `readPage` and the
 * source to `checkSource`; one bad item throws and fails the whole page.
 */
import { ticketAmount, ticketRecord, ticketTime } from '../ticketValues';
import {
  PACKAGE_KINDS,
  type TicketPackagePayout,
  type TicketPackagePayoutPage,
} from './packageRecords';
import { checkSource, nullableReleasePolicy, nullableSourceType } from './packageSource';
import {
  oneOf,
  orNull,
  packageDay,
  packageId,
  packageNumber,
  positiveAmount,
  readPage,
} from './packageValues';

export function parseTicketPackagePayouts(value: unknown, page: number): TicketPackagePayoutPage {
  const { nextPage, items } = readPage(value, page);
  return { page, nextPage, items: items.map(parsePayout) };
}

function parsePayout(value: unknown): TicketPackagePayout {
  const record = ticketRecord(value);
  // Only a missing kind becomes null; an explicit null isn't among the known kinds and throws.
  const kind = record.kind === undefined ? null : oneOf(PACKAGE_KINDS, record.kind);
  const sourceType = nullableSourceType(record.sourceType);
  const releasePolicy = nullableReleasePolicy(record.releasePolicy);
  const coefficient = orNull(record.coefficient, ticketAmount);
  // The coefficient stands where a package has its basis: it must be null exactly when the source
  // type and the policy are.
  checkSource(sourceType, releasePolicy, coefficient, kind);
  return {
    id: packageId(record.id),
    packageNo: packageNumber(record.packageNo),
    kind,
    sourceType,
    releasePolicy,
    coefficient,
    settleDate: packageDay(record.settleDate),
    ptsAmount: positiveAmount(record.ptsAmount),
    createdAt: ticketTime(record.createdAt),
  };
}
