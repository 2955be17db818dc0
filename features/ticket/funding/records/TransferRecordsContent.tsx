import { router } from 'expo-router';
import { RefreshControl, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppButton } from '@/ui/buttons/AppButton';
import { useLanguage, useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { NoFundsAccountNotice } from '../../shared/NoFundsAccountNotice';
import { PagerRow } from '../../shared/PagerRow';
import { ReadFailure } from '../../shared/ReadFailure';
import { TicketFundsAccess } from '../../TicketFundsAccess';
import type { TicketFundsController } from '../../useTicketFundsSession';
import { FundingRecordCard } from './FundingRecordCard';
import { usePlatformUSDTFundingRecords } from './usePlatformUSDTFundingRecords';

const SIDE_GAP = 16;

export function TransferRecordsContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const { bottom } = useSafeAreaInsets();
  const locale = useLanguage() === 'zh-Hans' ? 'zh-CN' : 'en-US';
  const { query, enabled, page, setPage, refresh } = usePlatformUSDTFundingRecords(funds);
  const { data, isPending, isFetching, isError } = query;
  return (
    <ScrollView
      // Another page begins at its top.
      key={page}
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
          refreshing={enabled && isFetching && !isPending}
          onRefresh={() => void refresh()}
        />
      }
    >
      <FloatingPageHeader title={t('ticketTransfer.records')} bleed={SIDE_GAP} />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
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
      {data?.items.map((record) => (
        <FundingRecordCard key={record.transferNo} record={record} locale={locale} />
      ))}
      {funds.session && !data && !isError ? <Spinner color={accentHighlight} /> : null}
      {funds.session && !data && isError ? (
        <ReadFailure text={t('ticketTransfer.recordsError')} onRetry={refresh} />
      ) : null}
      {data?.items.length === 0 ? (
        <Text size="sm" className="py-[24px] text-center text-fg-secondary">
          {t('ticketTransfer.recordsEmpty')}
        </Text>
      ) : null}
      {funds.session ? (
        <PagerRow
          page={page}
          nextPage={data?.nextPage}
          isFetching={isFetching}
          isError={isError}
          onPage={setPage}
        />
      ) : null}
    </ScrollView>
  );
}
