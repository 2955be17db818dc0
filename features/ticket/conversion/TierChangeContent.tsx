/*
 * Draws the page on which T2 or T3 Tickets are changed into T1 with a compensation in PTS.
 * useTierChangeForm holds the chosen tier, the typed text and the quantity, and the options and
 * the field write back to it. The page's button calls form.review, the modal is open while
 * form.isReviewing is true, and its own button calls form.confirm. The rules come first, so they
 * are read before a tier is chosen.
 */
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ConversionPage } from './ConversionPage';
import { FigureLine } from './FigureLine';
import { FundsNotice } from './FundsNotice';
import { QuantityField } from './QuantityField';
import { TierBadge } from './TierBadge';
import { TierOption } from './TierOption';
import { useTierChangeForm } from './useTierChangeForm';

/**
 * Endings of message keys under ticketTierChange, in the order shown. The const assertion keeps
 * them literal, so that the composed keys can be type-checked.
 */
const RULES = ['ruleTrade', 'ruleYield', 'ruleExchange', 'ruleIrreversible'] as const;
/**
 * The tiers on offer. T1 is missing because it is what the others become; a tier added here also
 * needs a percentage below and a rate in TierOption.
 */
const TIERS = ['T2', 'T3'] as const;
/** Of the market price, in PTS. */
const COMPENSATION_PERCENT = { T2: 20, T3: 40 } as const;

export function TierChangeContent({ funds }: { funds: TicketFundsController }) {
  const t = useT();
  const form = useTierChangeForm(funds);
  // text is what was typed and quantity is the number the form makes of it. The line for what is
  // received waits for a quantity above 0, while the line for what is given repeats the text as
  // soon as it is not empty.
  const { tier, text, quantity, market } = form;
  // Used here for wording only, in the receive line and the question of the modal. For three T3 at
  // a market price of 10 it means 3 × 10 × 40% = 12 PTS, the amount in the test receipt; T2 would
  // give 6. The figure must agree with what the service pays, or the user confirms a wrong
  // promise.
  const percent = COMPENSATION_PERCENT[tier];
  // Chooses only the sentence under the figures. Before market data arrives the session is
  // undefined, which counts as not open. Whether the button works is decided by form.isReady.
  const isOpen = market.data?.session === 'open';
  return (
    <>
      <ConversionPage
        title={t('ticketTierChange.title')}
        market={market}
        confirmText={t('ticketTierChange.confirm')}
        isBusy={form.isBusy}
        isReady={form.isReady}
        onConfirm={form.review}
      >
        <Box className="gap-[4px]">
          {RULES.map((rule) => (
            <Text key={rule} size="sm" className="text-fg-secondary">
              {t(`ticketTierChange.${rule}`)}
            </Text>
          ))}
        </Box>
        <Text accessibilityRole="header" className="font-medium text-[15px] text-fg-primary">
          {t('ticketTierChange.choose')}
        </Text>
        <Box
          accessibilityRole="radiogroup"
          accessibilityLabel={t('ticketTierChange.choose')}
          className="gap-[10px]"
        >
          {TIERS.map((option) => (
            <TierOption
              key={option}
              tier={option}
              selected={option === tier}
              onPress={() => form.chooseTier(option)}
            />
          ))}
        </Box>
        <FundsNotice
          funds={funds}
          isBalanceFailed={form.isAccountFailed}
          onRetryBalance={form.retryBalance}
        />
        <QuantityField
          label={t('ticketTierChange.quantity')}
          available={
            <Text size="sm" className="text-fg-secondary">
              {[
                t('ticketTierChange.availablePrefix'),
                form.available ?? '—',
                t('ticketTierChange.availableSuffix'),
              ].join(' ')}
            </Text>
          }
          value={text}
          placeholder={t('ticketTierChange.placeholder', { tier: tier.slice(1) })}
          isDisabled={form.isBusy}
          onChange={form.setText}
          unit={
            <>
              <TierBadge tier={tier} size={24} />
              <Text size="sm">{tier}</Text>
            </>
          }
        />
        <Box className="gap-[8px]">
          <FigureLine
            label={t('ticketTierChange.receive')}
            value={quantity > 0 ? t('ticketTierChange.receiveValue', { quantity, percent }) : '—'}
          />
          <FigureLine
            label={t('ticketTierChange.pay')}
            value={text === '' ? '—' : `${text} ${tier}`}
          />
          <Text size="xs" className="text-fg-secondary">
            {t(isOpen ? 'ticketTierChange.submissionPrice' : 'ticketTierChange.closed')}
          </Text>
        </Box>
      </ConversionPage>
      <ConfirmModal
        title={t('ticketTierChange.confirm')}
        isOpen={form.isReviewing}
        onClose={form.drop}
        onConfirm={form.confirm}
      >
        <Text size="sm" className="text-fg-primary">
          {t('ticketTierChange.confirmBody', { quantity, tier, percent })}
        </Text>
      </ConfirmModal>
    </>
  );
}
