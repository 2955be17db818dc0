import { router } from 'expo-router';
import { useRef } from 'react';
import { RefreshControl, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Spinner } from '@/ui/toolkit/Spinner';
import { RadioOptions } from '../../orders/changes/RadioOptions';
import { NoFundsAccountNotice } from '../../shared/NoFundsAccountNotice';
import { PagerRow } from '../../shared/PagerRow';
import { ReadFailure } from '../../shared/ReadFailure';
import { TicketFundsAccess } from '../../TicketFundsAccess';
import type { TicketFundsController } from '../../useTicketFundsSession';
import { BOX_PURCHASE_VIEWS, type BoxPurchase } from '../boxPurchase';
import { TicketPurchaseCard } from './TicketPurchaseCard';
import { useTicketPurchases } from './useTicketPurchases';

const SIDE_GAP = 16;

export function PurchasesContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const { bottom } = useSafeAreaInsets();
  const list = useRef<ScrollView>(null);
  const { query, enabled, refresh, page, view, setPage, setView } = useTicketPurchases(funds);
  const { data, isPending, isFetching, isError } = query;
  const isLoading = !enabled || isPending;
  const fromTop = <Choice,>(choose: (choice: Choice) => void) => {
    return (choice: Choice) => {
      choose(choice);
      list.current?.scrollTo({ y: 0, animated: false });
    };
  };
  return (
    <ScrollView
      ref={list}
      className="flex-1 bg-brand-page-bg"
      showsVerticalScrollIndicator={false}
      contentContainerClassName="gap-[12px]"
      contentContainerStyle={{
        paddingHorizontal: SIDE_GAP,
        paddingBottom: getSystemBottomInset(bottom) + 24,
      }}
      refreshControl={
        <RefreshControl
          colors={[accentHighlight]}
          tintColor={accentHighlight}
          refreshing={enabled && isFetching && data !== undefined}
          onRefresh={() => void refresh()}
        />
      }
    >
      <FloatingPageHeader title={t('ticketPurchases.title')} bleed={SIDE_GAP} />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
      <Text size="sm" className="text-fg-secondary">
        {t('ticketPurchases.intro')}
      </Text>
      <RadioOptions
        label={t('ticketPurchases.filter')}
        options={BOX_PURCHASE_VIEWS.map((id) => ({ id, label: t(`ticketPurchases.views.${id}`) }))}
        value={view}
        onChange={fromTop(setView)}
      />
      {data ? (
        <Text size="xs" className="text-fg-secondary">
          {t('ticketPurchases.total', { count: data.total })}
        </Text>
      ) : null}
      {data ? <Orders items={data.items} /> : null}
      {funds.session && !data && isLoading ? <Spinner color={accentHighlight} /> : null}
      {funds.session && !data && !isLoading ? (
        <ReadFailure text={t('ticketPurchases.loadError')} onRetry={refresh} />
      ) : null}
      {funds.session ? (
        <PagerRow
          page={page}
          nextPage={data?.nextPage}
          isFetching={isLoading || isFetching}
          isError={isError}
          onPage={fromTop(setPage)}
        />
      ) : null}
      <Text size="xs" className="text-fg-secondary">
        {t('ticketPurchases.rules')}
      </Text>
    </ScrollView>
  );
}

function Orders({ items }: { items: readonly BoxPurchase[] }) {
  const t = useT();
  if (items.length === 0) {
    return (
      <Text size="sm" className="py-[24px] text-center text-fg-secondary">
        {t('ticketPurchases.empty')}
      </Text>
    );
  }
  return items.map((order) => (
    <TicketPurchaseCard
      key={order.orderNo}
      order={order}
      onView={() =>
        router.push({ pathname: '/ticket/purchase', params: { orderNo: order.orderNo } })
      }
    />
  ));
}
