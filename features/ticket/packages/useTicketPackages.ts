/*
 * Reads the catalog and one page of the user's packages as two separate queries, so either can
 * fail or load by itself. Filter and page pick the second query through its key, and the filter
 * also sets the page size. When the business day named in the packages answer ends, both are read
 * again.
 */
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { endOfBusinessDay } from '../shared/ticketClock';
import { privateTicketKey } from '../shared/ticketKeys';
import { useReadAgainAt } from '../shared/useReadAgainAt';
import { useTicketRead } from '../shared/useTicketRead';
import { fetchTicketPackageCatalog, fetchTicketPackages } from './ticketPackageClient';

export type TicketPackageFilter = 'producing' | 'inactive';

/**
 * `fetchTicketPackages` divides the service's page size by these, so a new value has to divide it
 * evenly.
 */
const PAGE_SIZES = { producing: 10, inactive: 20 } as const;
const ACTION = 'packagesRead';

/** What is on offer and one page of what the user has; read again as soon as the day has ended. */
export function useTicketPackages(funds: TicketFunds) {
  const { baseUrl } = funds;
  // Page and filter change in one step. Going from page 4 of one filter to the other thus can't
  // ask for page 4 there first.
  const [{ page, filter }, select] = useState<{ page: number; filter: TicketPackageFilter }>({
    page: 1,
    filter: 'producing',
  });
  const pageSize = PAGE_SIZES[filter];
  const catalog = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'packages', 'catalog'),
    action: ACTION,
    read: ({ accessToken }) => fetchTicketPackageCatalog(baseUrl, accessToken),
  });
  const packages = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'packages', 'mine', page, filter, pageSize),
    action: ACTION,
    read: ({ accessToken }) => fetchTicketPackages(baseUrl, accessToken, page, filter, pageSize),
  });
  const refresh = async () => {
    await Promise.all([catalog.refresh(), packages.refresh()]);
  };
  // The day comes from the answer and not from the device's date.
  useReadAgainAt(packages, ({ businessDay }) => endOfBusinessDay(businessDay), refresh);

  return {
    catalog: catalog.query,
    packages: packages.query,
    enabled: packages.enabled,
    refresh,
    page,
    setPage: (next: number) => select({ page: next, filter }),
    /** Begins at the first page. */
    setFilter: (next: TicketPackageFilter) => select({ page: 1, filter: next }),
  };
}
