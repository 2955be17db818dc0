/*
 * Joins the purchase form to a funds page and adds links to earlier purchases and boxes below it.
 * The page and the form share one funds session, and the form can scroll the page through a
 * callback.
 */
import '@/ui/i18n/messages/ticketBoxes';
import '@/ui/i18n/messages/ticketCheckout';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketPurchases';
import { router } from 'expo-router';
import { type ComponentRef, useRef } from 'react';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import type { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { CheckoutContent } from './checkout/CheckoutContent';
import { TicketFundsPage } from './shared/TicketFundsPage';

/** Where Tickets and boxes of them are bought. `embedded`: in a tab, without a way back. */
export function TicketCheckoutScreen({ embedded = false }: { embedded?: boolean }) {
  const t = useT();
  const funds = useTicketFundsSession();
  // The key goes to the form alone, so new funds content resets what was entered while the page
  // around it stays mounted.
  const contentKey = useFundsContentKey(funds);
  // The page owns the scroll view, so the form reaches it through this ref; before mounting it is
  // null and the scroll call does nothing.
  const page = useRef<ComponentRef<typeof KeyboardAwareScrollView>>(null);
  return (
    <TicketFundsPage
      ref={page}
      title={t('ticketCheckout.title')}
      funds={funds}
      embedded={embedded}
      footer={<Links />}
    >
      <CheckoutContent
        key={contentKey}
        funds={funds}
        scrollToTop={() => page.current?.scrollTo({ y: 0, animated: true })}
      />
    </TicketFundsPage>
  );
}

/** What has been bought, and what it has brought. */
function Links() {
  const t = useT();
  // Both links push a route, so going back returns to the checkout.
  return (
    <>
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
    </>
  );
}
