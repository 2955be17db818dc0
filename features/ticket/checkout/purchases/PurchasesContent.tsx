/*
 * Lists the user's orders page by page, with a choice of view above them. The hook
 * `useTicketPurchases` holds both view and page, and its whole result goes to the list page, while
 * the radio options use only its view and setter. Pressing a card opens the order's own page with
 * the order number as parameter.
 */
import { router } from 'expo-router';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { RadioOptions } from '../../orders/changes/RadioOptions';
import { TicketListPage } from '../../shared/TicketListPage';
import { BOX_PURCHASE_VIEWS } from '../boxPurchase';
import { TicketPurchaseCard } from './TicketPurchaseCard';
import { useTicketPurchases } from './useTicketPurchases';

export function PurchasesContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const list = useTicketPurchases(funds);
  const { view, setView } = list;
  // Undefined until a page has been read. The test below is for undefined and not for falsy, so a
  // total of 0 is still shown.
  const total = list.query.data?.total;
  return (
    <TicketListPage
      title={t('ticketPurchases.title')}
      funds={funds}
      list={list}
      filter={view}
      texts={{ error: t('ticketPurchases.loadError'), empty: t('ticketPurchases.empty') }}
      footer={t('ticketPurchases.rules')}
      renderItem={(order) => (
        <TicketPurchaseCard
          key={order.orderNo}
          order={order}
          onView={() =>
            router.push({ pathname: '/ticket/purchase', params: { orderNo: order.orderNo } })
          }
        />
      )}
    >
      <Text size="sm" className="text-fg-secondary">
        {t('ticketPurchases.intro')}
      </Text>
      <RadioOptions
        accent={accentHighlight}
        label={t('ticketPurchases.filter')}
        options={BOX_PURCHASE_VIEWS.map((id) => ({ id, label: t(`ticketPurchases.views.${id}`) }))}
        value={view}
        onChange={setView}
      />
      {total === undefined ? null : (
        <Text size="xs" className="text-fg-secondary">
          {t('ticketPurchases.total', { count: total })}
        </Text>
      )}
    </TicketListPage>
  );
}
