import '@/ui/i18n/messages/ticketPurchases';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { PurchaseContent } from './checkout/purchases/PurchaseContent';
import { isTicketBoxNo } from './shared/boxValues';
import { NoFundsAccountNotice } from './shared/NoFundsAccountNotice';
import { TicketFundsAccess } from './TicketFundsAccess';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

const SIDE_GAP = 16;

/** One order of the sale, with all that is known of it. */
export function TicketPurchaseScreen({ orderNo }: { orderNo: string }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const funds = useTicketFundsSession();
  const contentKey = useFundsContentKey(funds);
  return (
    <ScrollView
      className="flex-1 bg-brand-page-bg"
      showsVerticalScrollIndicator={false}
      contentContainerClassName="gap-[12px]"
      contentContainerStyle={{
        paddingHorizontal: SIDE_GAP,
        paddingBottom: getSystemBottomInset(bottom) + 24,
      }}
    >
      <FloatingPageHeader title={t('ticketPurchases.detailTitle')} bleed={SIDE_GAP} />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
      {isTicketBoxNo(orderNo) ? null : (
        <Text size="sm" className="text-fg-secondary">
          {t('ticketPurchases.invalid')}
        </Text>
      )}
      {funds.session && isTicketBoxNo(orderNo) ? (
        <PurchaseContent key={`${contentKey}:${orderNo}`} funds={funds} orderNo={orderNo} />
      ) : null}
    </ScrollView>
  );
}
