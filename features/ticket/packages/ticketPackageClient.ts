/*
 * Reads the package catalog, the user's packages and their payouts, and sends purchases. Answers
 * arrive as unknown values and go through a parser before a caller sees them. Reads share `get`,
 * while a purchase posts by itself because it carries a scope that is checked again after the
 * answer. Pages of packages take a longer way: `fetchTicketPackages` cuts its part out of a whole
 * service page, and `readWholePage` turns to a legacy reader where the service doesn't know the
 * inactive status.
 */
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { TICKET_MARKET_PATH } from '../market/ticketMarketClient';
import { readLegacyInactivePackages } from './legacyInactivePackages';
import { requireTicketPackagePurchase } from './packagePurchaseIntent';
import type {
  RegularPackageKind,
  TicketPackageCatalogItem,
  TicketPackagePage,
  TicketPackagePayoutPage,
  TicketPackagePurchaseReceipt,
  TicketPackageQueryStatus,
} from './packageRecords';
import { PACKAGE_PAGE_SIZE, requireTicketPackageQuery } from './packageValues';
import { parseTicketPackageCatalog, parseTicketPackagePurchase } from './parseTicketPackageOffers';
import { parseTicketPackagePayouts } from './parseTicketPackagePayouts';
import { parseTicketPackages } from './parseTicketPackages';

export type TicketPackagePageSize = 10 | 20;

export interface TicketPackagePurchaseScope {
  baseUrl: string;
  accessToken: string;
  /** Throws once the purchase may not go on; a late answer is then dropped. */
  requireCurrent: () => void;
}

/** How older services answer a status that they don't know. */
const UNKNOWN_STATUS = 40003;

export async function fetchTicketPackageCatalog(
  baseUrl: string,
  accessToken: string,
): Promise<TicketPackageCatalogItem[]> {
  return parseTicketPackageCatalog(await get(baseUrl, accessToken, 'packages'));
}

/** The service gives pages of 20; a page of 10 is one half of them. */
export async function fetchTicketPackages(
  baseUrl: string,
  accessToken: string,
  page: number,
  status: TicketPackageQueryStatus,
  pageSize: TicketPackagePageSize = PACKAGE_PAGE_SIZE,
): Promise<TicketPackagePage> {
  requireTicketPackageQuery(page, status);
  // With a page size of 10 there are 2 parts. Page 3 is then read from service page 2 as items 0
  // to 9, and page 4 from the same service page as items 10 to 19.
  const parts = PACKAGE_PAGE_SIZE / pageSize;
  const whole = await readWholePage(baseUrl, accessToken, Math.ceil(page / parts), status);
  const start = ((page - 1) % parts) * pageSize;
  const end = start + pageSize;
  // More may lie in the rest of this service page or on the next one. If the last service page has
  // 15 items, the first half ends at 10 and has a next page; the second ends at 20 and has none.
  const hasMore = whole.items.length > end || whole.nextPage !== null;
  return {
    ...whole,
    page,
    nextPage: hasMore ? page + 1 : null,
    items: whole.items.slice(start, end),
  };
}

export async function fetchTicketPackagePayouts(
  baseUrl: string,
  accessToken: string,
  page: number,
): Promise<TicketPackagePayoutPage> {
  requireTicketPackageQuery(page);
  const answer = await get(baseUrl, accessToken, `packages/payouts?page=${page}`);
  return parseTicketPackagePayouts(answer, page);
}

/** The service sells at most one package for each key, however often it gets it. */
export async function buyTicketPackage(
  scope: TicketPackagePurchaseScope,
  kind: RegularPackageKind,
  idempotencyKey: string,
): Promise<TicketPackagePurchaseReceipt> {
  // Runs before the request, so that a kind or key it refuses isn't sent.
  requireTicketPackagePurchase(kind, idempotencyKey);
  const answer = await walletCoreRequest(`${TICKET_MARKET_PATH}packages/buy`, {
    ...scope,
    method: 'POST',
    body: { kind, idempotencyKey },
  });
  // The account may have changed during the wait, so the scope is asked again before the answer is
  // used. A throw here doesn't undo the sale at the service; sending the same key again doesn't
  // buy a second package.
  scope.requireCurrent();
  return parseTicketPackagePurchase(answer, kind);
}

async function readWholePage(
  baseUrl: string,
  accessToken: string,
  page: number,
  status: TicketPackageQueryStatus,
): Promise<TicketPackagePage> {
  // Keeps the address and token bound, so the legacy reader can choose page and status by itself.
  const read = (number: number, wanted: TicketPackageQueryStatus) =>
    readTicketPackagePage(baseUrl, accessToken, number, wanted);
  try {
    // The `await` is needed: without it a rejected read would leave the function past the `catch`.
    return await read(page, status);
  } catch (error) {
    const isUnknown = error instanceof WalletCoreApiError && error.code === UNKNOWN_STATUS;
    // The fallback is for the inactive status and that one code. Other failures, such as a refused
    // session, go on to the caller.
    if (status !== 'inactive' || !isUnknown) throw error;
    return readLegacyInactivePackages(read, page);
  }
}

async function readTicketPackagePage(
  baseUrl: string,
  accessToken: string,
  page: number,
  status: TicketPackageQueryStatus,
): Promise<TicketPackagePage> {
  const path = `packages/mine?page=${page}&status=${status}`;
  return parseTicketPackages(await get(baseUrl, accessToken, path), page, status);
}

function get(baseUrl: string, accessToken: string, path: string): Promise<unknown> {
  // The path is appended as it is, so callers pass it without a leading slash.
  return walletCoreRequest(TICKET_MARKET_PATH + path, { baseUrl, accessToken });
}
