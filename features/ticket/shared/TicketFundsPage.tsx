import type { ComponentRef, ReactNode, Ref } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { NoFundsAccountNotice } from './NoFundsAccountNotice';

const SIDE_GAP = 16;

interface TicketFundsPageProps {
  ref?: Ref<ComponentRef<typeof KeyboardAwareScrollView>>;
  title: string;
  funds: TicketFundsController;
  /** In a tab, without a way back. */
  embedded?: boolean;
  /** Needs a signed-in user; it stays while their session is renewed. */
  children: ReactNode;
  /** Stands below, whoever looks at it. */
  footer?: ReactNode;
}

/** A page for the user of a funds account; to all others it says what they lack. */
export function TicketFundsPage(props: TicketFundsPageProps) {
  const { ref, title, funds, embedded = false, children, footer } = props;
  const { bottom } = useSafeAreaInsets();
  return (
    <KeyboardAwareScrollView
      ref={ref}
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
      <FloatingPageHeader title={title} showBack={!embedded} bleed={SIDE_GAP} />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
      {funds.session || funds.status === 'loading' ? children : null}
      {footer}
    </KeyboardAwareScrollView>
  );
}
