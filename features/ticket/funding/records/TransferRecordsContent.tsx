/*
 * Shows the user's USDT transfers to and from the platform page by page, with a way to the pending
 * transactions. The hook supplies the list and its paging, the list page gets it together with the
 * texts for failure and emptiness, and each record becomes a card keyed by its transfer number.
 */
import { router } from 'expo-router';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { TicketListPage } from '../../shared/TicketListPage';
import { FundingRecordCard } from './FundingRecordCard';
import { usePlatformUSDTFundingRecords } from './usePlatformUSDTFundingRecords';

export function TransferRecordsContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  // Any language but 'zh-Hans' falls back to 'en-US', so the cards get one of two locales.
  const locale = useLanguage() === 'zh-Hans' ? 'zh-CN' : 'en-US';
  return (
    <TicketListPage
      title={t('ticketTransfer.records')}
      funds={funds}
      list={usePlatformUSDTFundingRecords(funds)}
      texts={{ error: t('ticketTransfer.recordsError'), empty: t('ticketTransfer.recordsEmpty') }}
      renderItem={(record) => (
        <FundingRecordCard key={record.transferNo} record={record} locale={locale} />
      )}
    >
      <Box className="gap-[6px]">
        <AppButton
          variant="outline"
          text={t('pendingTransactions.title')}
          onPress={() => router.push('/pending-transactions')}
        />
        <Text size="xs" className="text-center text-fg-secondary">
          {t('pendingTransactions.entryHint')}
        </Text>
      </Box>
    </TicketListPage>
  );
}
