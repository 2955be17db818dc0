import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketCheckout';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketPurchases';
import { router } from 'expo-router';
import { type ComponentRef, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { CheckoutContent } from './checkout/CheckoutContent';
import { NoFundsAccountNotice } from './shared/NoFundsAccountNotice';
import { TicketFundsAccess } from './TicketFundsAccess';
import { useFundsContentKey } from './useFundsContentKey';
import { useTicketFundsSession } from './useTicketFundsSession';

const SIDE_GAP = 16;

/** Where Tickets and boxes of them are bought. `embedded`: in a tab, without a way back. */
export function TicketCheckoutScreen({ embedded = false }: { embedded?: boolean }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const funds = useTicketFundsSession();
  const contentKey = useFundsContentKey(funds);
  const page = useRef<ComponentRef<typeof KeyboardAwareScrollView>>(null);
  return (
    <KeyboardAwareScrollView
      ref={page}
      className="flex-1 bg-brand-page-bg"
      bottomOffset={24}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerClassName="gap-[12px]"
      contentContainerStyle={{
        paddingHorizontal: SIDE_GAP,
        paddingBottom: embedded
          ? getFloatingTabBarContentInset(bottom)
          : getSystemBottomInset(bottom) + 24,
      }}
    >
      <FloatingPageHeader title={t('ticketCheckout.title')} showBack={!embedded} bleed={SIDE_GAP} />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
      {funds.session || funds.status === 'loading' ? (
        <CheckoutContent
          key={contentKey}
          funds={funds}
          scrollToTop={() => page.current?.scrollTo({ y: 0, animated: true })}
        />
      ) : null}
      <AppButton
        variant="ghost"
        text={t('ticketPurchases.title')}
        onPress={() => router.push('/ticket/purchases')}
      />
      <AppButton
        variant="ghost"
        text={t('ticketBoxes.title')}
        onPress={() => router.push('/ticket/boxes')}
      />
    </KeyboardAwareScrollView>
  );
}
