/*
 * Reads the offers and the receipt of a purchase, and throws unless the offers cover each of the
 * three kinds exactly once and the receipt is for the kind that was bought.
 */
import { ticketRecord } from '../ticketValues';
import {
  REGULAR_PACKAGE_KINDS,
  type RegularPackageKind,
  type TicketPackageCatalogItem,
  type TicketPackagePurchaseReceipt,
} from './packageRecords';
import { invalidPackage, packageNumber, positiveAmount } from './packageValues';

/** One offer of each kind that can be bought; the service may list others besides. */
export function parseTicketPackageCatalog(value: unknown): TicketPackageCatalogItem[] {
  const { items } = ticketRecord(value);
  if (!Array.isArray(items)) throw invalidPackage();
  // Other kinds drop out here, before amounts are read, so an odd amount in one of them does no
  // harm.
  const offers = items.map(ticketRecord).flatMap((record) => {
    const kind = REGULAR_PACKAGE_KINDS.find((candidate) => candidate === record.kind);
    return kind ? [{ record, kind }] : [];
  });
  // Both counts are needed: basic, mid, mid makes three offers but two kinds, while basic, mid,
  // high, high makes three kinds but four offers.
  const kinds = new Set(offers.map(({ kind }) => kind));
  const isComplete =
    offers.length === REGULAR_PACKAGE_KINDS.length && kinds.size === REGULAR_PACKAGE_KINDS.length;
  if (!isComplete) throw invalidPackage();
  return offers.map(({ record, kind }) => ({
    kind,
    principalPTS: positiveAmount(record.principalPTS),
    totalOutputPTS: positiveAmount(record.totalOutputPTS),
    dailyOutputPTS: positiveAmount(record.dailyOutputPTS),
  }));
}

export function parseTicketPackagePurchase(
  value: unknown,
  kind: RegularPackageKind,
): TicketPackagePurchaseReceipt {
  const answer = ticketRecord(value);
  if (answer.kind !== kind || answer.status !== 'producing') throw invalidPackage();
  return { packageNo: packageNumber(answer.packageNo), kind, status: 'producing' };
}
