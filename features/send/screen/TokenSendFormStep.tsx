/*
 * Lays out the entry of the amount, with the balance above it, the keypad under it and the confirm
 * button fixed below the scroll area. Field and keypad read the same sendAmount and report to the
 * same handler, so either can carry on what the other began. The step keeps no state of its own:
 * texts, flags and handlers come from the send controller, and its canConfirm decides whether the
 * button is enabled.
 */
import { ScrollView, useWindowDimensions } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { AmountKeypad } from './AmountKeypad';
import {
  TOKEN_SEND_AMOUNT_SYMBOL_GAP,
  TOKEN_SEND_FIAT_TEXT_STYLE,
  TOKEN_SEND_SYMBOL_TEXT_STYLE,
} from './amountTextStyles';
import { SendAmountField } from './SendAmountField';
import { TransferFormFeedback } from './TransferFormFeedback';
import type { TokenSendController } from './useTokenSendScreenController';

/**
 * Below this window height the top padding and the keys get smaller; four rows of keys at 48
 * instead of 58 save 40.
 */
const SHORT_WINDOW = 760;

/** The first step: how much. */
export function TokenSendFormStep({ send }: { send: TokenSendController }) {
  const t = useT();
  const { height } = useWindowDimensions();
  const isShort = height < SHORT_WINDOW;
  // Seven percent of the window's height, up to 68: a height of 800 gives 56, while 1000 would
  // give 70 and is held at 68. A short window gets a fixed 30.
  const paddingTop = isShort ? 30 : Math.min(68, Math.max(48, height * 0.07));
  // While the amount is blank, the feedback gets no validation message, so a form nobody has
  // touched doesn't open with a complaint.
  const { sendAmount, handleSendAmountChange } = send;
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ScrollView
        className="flex-1"
        bounces={false}
        keyboardShouldPersistTaps="always"
        showsVerticalScrollIndicator={false}
        contentContainerClassName="grow justify-between gap-[16px] px-[16px]"
      >
        <Box className="gap-[10px]" style={{ paddingTop }}>
          <AvailableBalance send={send} />
          <Box
            className="flex-row flex-wrap items-center"
            style={{ columnGap: TOKEN_SEND_AMOUNT_SYMBOL_GAP }}
          >
            <SendAmountField amount={sendAmount} onChange={handleSendAmountChange} />
            <Text className="text-fg-primary" style={TOKEN_SEND_SYMBOL_TEXT_STYLE}>
              {send.transferToken?.symbol}
            </Text>
            <Text numberOfLines={1} className="text-fg-muted" style={TOKEN_SEND_FIAT_TEXT_STYLE}>
              {send.amountUsdApprox ?? '--'}
            </Text>
          </Box>
          <TransferFormFeedback
            message={sendAmount.trim() ? send.validationMessage : undefined}
            isPending={send.isFeeLoading}
            canRetry={send.canRetryFee}
            isDisabled={send.isSubmitting}
            onRetry={send.retryFee}
          />
        </Box>
        <AmountKeypad
          amount={sendAmount}
          onChange={handleSendAmountChange}
          keyHeight={isShort ? 48 : 58}
        />
      </ScrollView>
      <ScreenFooterButton>
        <AppButton
          variant="gradient"
          size="lg"
          text={t('common.confirm')}
          loading={send.isSubmitting}
          loadingText={t('common.submitting')}
          disabled={!send.canConfirm}
          onPress={send.handleConfirmTransfer}
        />
      </ScreenFooterButton>
    </Box>
  );
}

/**
 * The max button works out nothing here; handlePressAll in the controller does. Its hitSlop widens
 * the small target by 10 on each side, and a long balance gives way before the symbol and the
 * button do.
 */
function AvailableBalance({ send }: { send: TokenSendController }) {
  const t = useT();
  return (
    <Box className="flex-row items-center gap-[6px]">
      <Text size="sm" className="text-fg-secondary">
        {t('token.send.availableCompact')}
      </Text>
      <Numeric
        text={send.formattedAvailableBalance}
        weight="medium"
        numberOfLines={1}
        className="shrink text-sm"
      />
      <Text size="sm" className="text-fg-secondary">
        {send.transferToken?.symbol}
      </Text>
      <Pressable hitSlop={10} onPress={send.handlePressAll} className="ml-[4px] active:opacity-70">
        <Text size="sm" className="font-bold text-brand-primary-border">
          {t('token.send.max')}
        </Text>
      </Pressable>
    </Box>
  );
}
