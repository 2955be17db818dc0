/*
 * Lays out the packages page and connects its parts to usePackagesScreen, which supplies the tab,
 * the lists, the market and the props of the confirmation. The state held here is only whose rules
 * are shown. Without a funds session the header, the banner, the tabs and the account notices
 * stay, while the body and the pager are left out. The rules sheet and the confirmation stand
 * beside the scrolling page, not inside it.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { TicketPageHeader } from '../asset-views/TicketPageHeader';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';
import { PagerRow } from '../shared/PagerRow';
import { TicketMarketStatusBanner } from '../shared/TicketMarketStatusBanner';
import { TicketScrollPage } from '../shared/TicketScrollPage';
import { PackageConfirmation } from './PackageConfirmation';
import { PackagesBody } from './PackagesBody';
import { PackageTabs } from './PackageTabs';
import type { TicketPackage } from './packageRecords';
import { RulesEntry } from './RulesEntry';
import { TicketPackageRulesSheet } from './TicketPackageRulesSheet';
import { usePackagesScreen } from './usePackagesScreen';
import { YesterdayLine } from './YesterdayLine';

/**
 * One number serves as the side gap of the page and as the bleed of the header and the banner,
 * which keeps them equal.
 */
const SIDE_GAP = 19;

export function PackagesContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const screen = usePackagesScreen(funds);
  const { tab, market, isLoading, isFailed } = screen;
  /** Null shows the rules of all packages; undefined shows none. */
  const [rulesOf, openRules] = useState<TicketPackage | null>();
  // It has to be undefined: null would open the sheet with the rules of all packages, since the
  // sheet is open for anything but undefined. Only its item prop folds the two together.
  const closeRules = () => openRules(undefined);
  // The sheet is closed before the push because this screen can stay mounted under the new one,
  // and the sheet would still be open on the way back. From the line about yesterday, where no
  // sheet is open, the closing changes nothing.
  const viewPayouts = () => {
    closeRules();
    router.push('/ticket/packages/payouts');
  };
  // Any tab but the exchange counts as a list and gets yesterday's line and, with a session, the
  // pager.
  const isList = tab !== 'exchange';
  return (
    <>
      <TicketScrollPage
        sideGap={SIDE_GAP}
        gap={14}
        isRefreshing={screen.isRefreshing}
        onRefresh={screen.refresh}
      >
        <TicketPageHeader title={t('ticketPackages.title')} asset="package" bleed={SIDE_GAP} />
        <TicketMarketStatusBanner
          session={market.data?.session}
          unavailable={market.isError}
          loading={market.enabled && market.isPending}
          bleedHorizontal={SIDE_GAP}
        />
        <RulesEntry onPress={() => openRules(null)} />
        <PackageTabs tab={tab} onChange={screen.openTab} />
        <TicketFundsAccess compact controller={funds} />
        <NoFundsAccountNotice funds={funds} />
        {isList ? (
          <YesterdayLine
            amount={screen.yesterdayPTS}
            onHelp={() => openRules(null)}
            onViewPayouts={viewPayouts}
          />
        ) : null}
        {funds.session ? <PackagesBody screen={screen} onOpenRules={openRules} /> : null}
        {funds.session && isList ? (
          <PagerRow
            page={screen.page}
            nextPage={screen.packages?.nextPage}
            isFetching={isLoading}
            isError={isFailed}
            onPage={screen.setPage}
          />
        ) : null}
      </TicketScrollPage>
      <TicketPackageRulesSheet
        isOpen={rulesOf !== undefined}
        item={rulesOf ?? null}
        onClose={closeRules}
        onViewPayouts={viewPayouts}
      />
      <PackageConfirmation {...screen.confirmation} />
    </>
  );
}
