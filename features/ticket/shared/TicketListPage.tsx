/*
 * Frames a paged list: header, funds access and notices on top, then the items or the state that
 * stands in for them, then the pager. The caller's list object brings the query along with page
 * and setPage, so a tap in PagerRow changes the page there and the new data comes back through the
 * same prop. Spinner, failure and pager need a session.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Spinner } from '@/ui/toolkit/Spinner';
import { NoFundsAccountNotice } from './NoFundsAccountNotice';
import { PagerRow } from './PagerRow';
import { ReadFailure } from './ReadFailure';
import { TicketScrollPage } from './TicketScrollPage';
import type { useTicketRead } from './useTicketRead';

const SIDE_GAP = 16;

interface ListPage<Item> {
  items: readonly Item[];
  nextPage: number | null;
}

interface TicketListPageProps<Item> {
  title: string;
  funds: TicketFundsController;
  list: ReturnType<typeof useTicketRead<ListPage<Item>>> & {
    page: number;
    setPage: (page: number) => void;
  };
  /** What is listed besides the page: with another one the list begins at its top. */
  filter?: string;
  texts: { error: string; empty: string };
  /**
   * Its results go straight into the page as an array, so each element it returns needs a key of
   * its own.
   */
  renderItem: (item: Item) => ReactNode;
  /** Stands above the list. */
  children?: ReactNode;
  footer?: string;
}

/** A page that leafs through what the signed-in user has at the Ticket service. */
export function TicketListPage<Item>(props: TicketListPageProps<Item>) {
  const { title, funds, list, filter, texts, renderItem, children, footer } = props;
  const { query, enabled, refresh, page, setPage } = list;
  const { data, isPending, isFetching, isError } = query;
  // A read that isn't enabled yet counts as loading. Otherwise a session whose read is still
  // waiting would show the failure text with a retry.
  const isLoading = !enabled || isPending;
  const { accentHighlight } = useBrandTokens();
  // The effect below uses this to jump to the top without animation whenever page or filter
  // changes, and once after mounting.
  const scrolled = useRef<ScrollView>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another list begins at its top.
  useEffect(() => scrolled.current?.scrollTo({ y: 0, animated: false }), [page, filter]);
  // Data on hand outranks the read's state: items stay visible during a refetch or after a failed
  // one, and spinner and failure appear only without data. The refresh indicator likewise needs
  // data, so it never doubles the first spinner.
  return (
    <TicketScrollPage
      ref={scrolled}
      sideGap={SIDE_GAP}
      gap={12}
      isRefreshing={enabled && isFetching && data !== undefined}
      onRefresh={refresh}
    >
      <FloatingPageHeader title={title} bleed={SIDE_GAP} />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
      {children}
      {data?.items.map(renderItem)}
      {data?.items.length === 0 ? (
        <Text size="sm" className="py-[24px] text-center text-fg-secondary">
          {texts.empty}
        </Text>
      ) : null}
      {funds.session && !data && isLoading ? <Spinner color={accentHighlight} /> : null}
      {funds.session && !data && !isLoading ? (
        <ReadFailure text={texts.error} onRetry={refresh} />
      ) : null}
      {funds.session ? (
        <PagerRow
          page={page}
          nextPage={data?.nextPage}
          isFetching={isLoading || isFetching}
          isError={isError}
          onPage={setPage}
        />
      ) : null}
      {footer ? (
        <Text size="xs" className="text-fg-secondary">
          {footer}
        </Text>
      ) : null}
    </TicketScrollPage>
  );
}
