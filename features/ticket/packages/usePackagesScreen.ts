/*
 * Joins the catalog, the user's packages, payouts, market session, balance and purchase into one
 * object for a screen. Choosing an offer opens the confirmation, confirming submits its kind, and
 * a finished purchase clears the offer and opens the user's own packages. The tab and the chosen
 * offer are state here, while page and filter live in `useTicketPackages`; `openTab` keeps the two
 * in step.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { useTicketAsset } from '../asset-views/useTicketAsset';
import { useTicketMarketSession } from '../asset-views/useTicketMarketSession';
import { privateTicketKey } from '../shared/ticketKeys';
import { useTicketAssetSummary } from '../useTicketAssetSummary';
import { mayBeBought } from './createTicketPackagePurchase';
import { ticketPackagePurchaseBalance, ticketPackageYesterdayPTS } from './packageAmounts';
import type { TicketPackageCatalogItem } from './packageRecords';
import { useTicketPackagePayouts } from './useTicketPackagePayouts';
import { useTicketPackagePurchase } from './useTicketPackagePurchase';
import { useTicketPackages } from './useTicketPackages';

export const PACKAGE_TABS = ['exchange', 'mine', 'inactive'] as const;

export type PackageTab = (typeof PACKAGE_TABS)[number];

/**
 * The exchange tab has no entry because it shows the catalog, which isn't filtered.
 */
const FILTERS = { mine: 'producing', inactive: 'inactive' } as const;

/** What the packages screen shows and does, for one funds account. */
export function usePackagesScreen(funds: TicketFunds) {
  const client = useQueryClient();
  const [tab, setTab] = useState<PackageTab>('exchange');
  const [offer, setOffer] = useState<TicketPackageCatalogItem | null>(null);
  const packages = useTicketPackages(funds);
  const payouts = useTicketPackagePayouts(funds);
  const market = useTicketMarketSession(funds);
  // Its figure for yesterday is preferred; while that is missing, the sum is worked out from the
  // payouts that were read and the business day of the packages.
  const summary = useTicketAssetSummary(funds);
  const { account } = useTicketAsset(funds, 'pts', 'account');

  /** Balance, packages and payouts; what was asked before a purchase must not arrive after it. */
  const refresh = async () => {
    // `invalidateQueries` matches keys by their beginning, so a short key reaches the longer ones
    // built on it. By default it also cancels a refetch under way and starts it anew.
    const queryKey = privateTicketKey(funds);
    await Promise.all([client.invalidateQueries({ queryKey }), market.refresh()]);
  };
  const openTab = (next: PackageTab) => {
    setTab(next);
    // Setting the filter also returns to page 1. A visit to the exchange tab leaves filter and
    // page as they were.
    if (next !== 'exchange') packages.setFilter(FILTERS[next]);
  };
  const purchase = useTicketPackagePurchase({
    funds,
    refresh,
    onPurchased: () => {
      setOffer(null);
      openTab('mine');
    },
  });

  const shown = tab === 'exchange' ? packages.catalog : packages.packages;
  // These flags follow the tab in view, so a failed catalog doesn't mark the user's own list as
  // failed.
  const { isPending, isFetching, isError } = shown;
  // Null without an offer, and also when the account isn't read yet or its last read failed, so an
  // old balance can't approve a purchase.
  const balance =
    offer && account.data && !account.isError
      ? ticketPackagePurchaseBalance(account.data.ptsAvailable, offer.principalPTS)
      : null;
  // If `mayBeBought` accepts the last error, the purchase can be confirmed whatever the balance
  // says, even when it is null.
  const isPayable = mayBeBought(purchase.error) || balance?.sufficient === true;
  const canConfirm = market.isOpen && isPayable && !purchase.busy;

  return {
    tab,
    openTab,
    market,
    offers: packages.catalog.data ?? [],
    packages: packages.packages.data,
    isLoading: !packages.enabled || isPending,
    isFailed: isError,
    isRefreshing: packages.enabled && isFetching && !isPending,
    yesterdayPTS:
      summary.data?.packageYesterdayPTS ??
      ticketPackageYesterdayPTS(payouts.query.data, packages.packages.data?.businessDay),
    page: packages.page,
    setPage: packages.setPage,
    retry: packages.refresh,
    refresh,
    choose: (item: TicketPackageCatalogItem) => {
      // The reset comes before the new offer, so an error from an earlier purchase isn't shown
      // with it.
      if (!market.isOpen) return;
      purchase.reset();
      setOffer(item);
    },
    confirmation: {
      offer,
      balance,
      canConfirm,
      hasSettledEarlier: purchase.phase === 'earlierSettled',
      error: purchase.error,
      onConfirm: () => {
        if (offer && canConfirm) purchase.submit(offer.kind);
      },
      onClose: () => {
        // Closing waits for a running submit; otherwise the reset would begin another purchase in
        // the middle of it.
        if (purchase.busy) return;
        setOffer(null);
        purchase.reset();
      },
    },
  };
}
