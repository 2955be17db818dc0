import { router } from 'expo-router';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { RadioOptions } from '../orders/changes/RadioOptions';
import { TicketListPage } from '../shared/TicketListPage';
import type { TicketBoxFilter } from './boxRecords';
import { TicketBoxCard } from './TicketBoxCard';
import { useTicketBoxes } from './useTicketBoxes';

const FILTERS: readonly TicketBoxFilter[] = ['', 'sealed', 'opened'];

export function BoxesContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const list = useTicketBoxes(funds);
  const { filter, setFilter } = list;
  const total = list.query.data?.total;
  return (
    <TicketListPage
      title={t('ticketBoxes.title')}
      funds={funds}
      list={list}
      filter={filter}
      texts={{ error: t('ticketBoxes.loadError'), empty: t('ticketBoxes.empty') }}
      footer={t('ticketBoxes.rules')}
      renderItem={(box) => (
        <TicketBoxCard
          key={box.boxNo}
          box={box}
          onView={() => router.push({ pathname: '/ticket/box', params: { boxNo: box.boxNo } })}
        />
      )}
    >
      <Text size="sm" className="text-fg-secondary">
        {t('ticketBoxes.intro')}
      </Text>
      <Box className="flex-row flex-wrap gap-[8px]">
        <AppButton
          variant="outline"
          size="sm"
          className="w-auto grow"
          text={t('ticketPurchases.title')}
          onPress={() => router.push('/ticket/purchases')}
        />
        <AppButton
          variant="outline"
          size="sm"
          className="w-auto grow"
          text={t('ticketBoxTransfer.history')}
          onPress={() => router.push('/ticket/box-transfers')}
        />
      </Box>
      <RadioOptions
        accent={accentHighlight}
        label={t('ticketBoxes.filter')}
        options={FILTERS.map((id) => ({ id, label: t(`ticketBoxes.statuses.${id || 'all'}`) }))}
        value={filter}
        onChange={setFilter}
      />
      {total === undefined ? null : (
        <Text size="xs" className="text-fg-secondary">
          {t('ticketBoxes.total', { count: total })}
        </Text>
      )}
    </TicketListPage>
  );
}
