/*
 * Builds one page of ended packages out of two separately paged lists. Both are read from page 1
 * up to the wanted page, merged by id and cut, because an item's place in the merged list depends
 * on everything before it in either list.
 */
import type { TicketPackage, TicketPackagePage, TicketPackageQueryStatus } from './packageRecords';
import { PACKAGE_PAGE_SIZE } from './packageValues';

type ReadPage = (page: number, status: TicketPackageQueryStatus) => Promise<TicketPackagePage>;

/**
 * A page of ended packages from a service that can't list them together: its completed and its
 * terminated ones, the latest first.
 */
export async function readLegacyInactivePackages(
  read: ReadPage,
  page: number,
): Promise<TicketPackagePage> {
  const lists = await Promise.all(
    (['completed', 'terminated'] as const).map((status) => readUpTo(read, page, status)),
  );
  const pages = lists.flat();
  const [first] = pages;
  // Pages read on different business days would not fit together, so the whole read fails.
  if (!first || pages.some(({ businessDay }) => businessDay !== first.businessDay)) {
    throw new Error('Ticket package business day changed during read');
  }
  const items = pages.flatMap((part) => part.items).sort(byLatest);
  // With 20 to a page, page 2 ends at 40 and takes the items at index 20 to 39.
  const end = page * PACKAGE_PAGE_SIZE;
  const hasMore = items.length > end || lists.some((list) => list.at(-1)?.nextPage != null);
  return {
    page,
    nextPage: hasMore ? page + 1 : null,
    status: 'inactive',
    serverTime: first.serverTime,
    businessDay: first.businessDay,
    items: items.slice(end - PACKAGE_PAGE_SIZE, end),
  };
}

async function readUpTo(
  read: ReadPage,
  last: number,
  status: TicketPackageQueryStatus,
): Promise<TicketPackagePage[]> {
  const pages: TicketPackagePage[] = [];
  let next: number | null = 1;
  while (next !== null && next <= last) {
    const page: TicketPackagePage = await read(next, status);
    pages.push(page);
    next = page.nextPage;
  }
  return pages;
}

function byLatest(one: TicketPackage, other: TicketPackage): number {
  // Ids are decimal strings: as text '9' would beat '10', and Number loses precision above 2^53.
  return BigInt(one.id) > BigInt(other.id) ? -1 : 1;
}
