/*
 * Lays out a conversion form: a scrolling part with header, market status and the fields, and a
 * footer with the confirm button that stays above the keyboard. It keeps no state; the caller says
 * whether the form is busy or ready and handles the press.
 */
import '@/ui/i18n/messages/ticketConversionFeedback';
import '@/ui/i18n/messages/ticketFunds';
import type { ReactNode } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { KeyboardStickyFooter } from '@/ui/sheet/KeyboardStickyFooter';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import type { useTicketMarketSession } from '../asset-views/useTicketMarketSession';
import { TicketMarketStatusBanner } from '../shared/TicketMarketStatusBanner';

/**
 * Header and banner get the same value as their bleed, so they can reach past the padding to the
 * edges. Change it only here.
 */
const SIDE_GAP = 19;
/** Room for the button that lies above the keyboard. */
const FOOTER_HEIGHT = 120;

interface ConversionPageProps {
  title: string;
  headerAction?: ReactNode;
  market: ReturnType<typeof useTicketMarketSession>;
  children: ReactNode;
  confirmText: string;
  /**
   * Read out by screen readers, and only while the form isn't ready.
   */
  confirmHint?: string;
  /**
   * Alone disables the button, and swaps its text for the busy one.
   */
  isBusy: boolean;
  /** Without, a press says what is missing. */
  isReady: boolean;
  /**
   * Also called while `isReady` is false, when the button is merely dimmed, so the handler must
   * check the form itself before it converts anything.
   */
  onConfirm: () => void;
}

/** A form above the one button that confirms it. */
export function ConversionPage(props: ConversionPageProps) {
  const { title, headerAction, market, children, isBusy, isReady } = props;
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <KeyboardAwareScrollView
        bottomOffset={FOOTER_HEIGHT}
        bounces={false}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Box className="gap-[14px] pb-[16px]" style={{ paddingHorizontal: SIDE_GAP }}>
          <FloatingPageHeader title={title} right={headerAction} bleed={SIDE_GAP} />
          <TicketMarketStatusBanner
            session={market.data?.session}
            unavailable={market.isError}
            loading={market.enabled && market.isPending}
            bleedHorizontal={SIDE_GAP}
          />
          {children}
        </Box>
      </KeyboardAwareScrollView>
      <KeyboardStickyFooter>
        <AppButton
          text={isBusy ? t('ticketConversionFeedback.busy') : props.confirmText}
          accessibilityHint={isReady ? undefined : props.confirmHint}
          disabled={isBusy}
          onPress={props.onConfirm}
          className={isReady || isBusy ? undefined : 'opacity-50'}
        />
      </KeyboardStickyFooter>
    </Box>
  );
}
