/*
 * Shows the sale's tiers and turns the buyer's choice into a new purchase. The catalog comes
 * through the checkout controller, while the chosen tier and the typed quantity live in the form
 * until create hands them over. The text goes through the quantity helpers, and the resulting
 * number decides both the total and whether the button works.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ReadFailure } from '../shared/ReadFailure';
import { TicketOrderInput } from '../shared/TicketOrderInput';
import { formatTicketTime } from '../shared/ticketClock';
import type { BoxSaleCatalog, BoxSaleTierName } from './boxSale';
import { CheckoutRow } from './CheckoutRow';
import { formatCheckoutTotal, readQuantity, stepQuantity, typeQuantity } from './checkoutQuantity';
import { SaleTierCard } from './SaleTierCard';
import type { TicketCheckoutController } from './useTicketCheckout';

/** What is on sale, and how much of it the buyer wants. */
export function SaleChoice({ checkout }: { checkout: TicketCheckoutController }) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const { query, refresh } = checkout.catalog;
  // A failed read hides the form even if an earlier catalog is still held, so nobody orders from
  // old prices. The form unmounts with it, and after a retry the choice starts again at tier A and
  // quantity 1.
  const { data, isError } = query;
  return (
    <Box className="gap-[12px]">
      <Text className="text-[13px] leading-[18px] text-fg-secondary">
        {t('ticketCheckout.onChain')}
      </Text>
      <Text className="text-[18px] font-semibold leading-[25px] text-fg-primary">
        {t('ticketCheckout.choose')}
      </Text>
      <Text className="text-[13px] leading-[19px] text-fg-secondary">
        {t('ticketCheckout.explanation')}
      </Text>
      {isError ? (
        <ReadFailure text={t('ticketCheckout.catalogUnavailable')} onRetry={refresh} />
      ) : null}
      {!isError && !data && !checkout.busy ? <Spinner color={accentHighlight} /> : null}
      {!isError && data ? <OrderForm catalog={data} checkout={checkout} /> : null}
    </Box>
  );
}

interface OrderFormProps {
  catalog: BoxSaleCatalog;
  checkout: TicketCheckoutController;
}

/**
 * The quantity is kept as text, because a field that is being edited can be empty or incomplete.
 * Reading it against the chosen tier gives a number or null, and null blocks the order.
 */
function OrderForm({ catalog: { open, closesAt, tiers }, checkout }: OrderFormProps) {
  const t = useT();
  const [chosen, setChosen] = useState<BoxSaleTierName>('A');
  const [text, setText] = useState('1');
  // Once a purchase is under way the tiers lock and the quantity field goes, so that the choice on
  // screen can't drift from what was sent.
  const canChoose = checkout.phase === 'idle' && !checkout.busy;
  // Looked up in the current catalog at each render, so a refreshed price or remainder applies at
  // once. It is undefined if the sale doesn't list the chosen tier, which the helpers below have
  // to accept.
  const tier = tiers.find((offer) => offer.tier === chosen);
  const quantity = readQuantity(text, tier);
  const create = () => {
    // The button is disabled in this case too; the check also narrows the type for the call below.
    if (quantity === null) return;
    Keyboard.dismiss();
    checkout.create(chosen, quantity);
  };
  return (
    <>
      <Box accessibilityRole="radiogroup" className="flex-row flex-wrap gap-[12px]">
        {tiers.map((offer) => (
          <SaleTierCard
            key={offer.tier}
            offer={offer}
            isChosen={offer.tier === chosen}
            disabled={!canChoose}
            onChoose={() => {
              setChosen(offer.tier);
              // Each tier has its own limits, so a quantity typed for one isn't carried over to
              // another. Pressing the tier that is already chosen resets it as well.
              setText('1');
            }}
          />
        ))}
      </Box>
      <Card className="gap-[12px] p-[16px]">
        {checkout.phase === 'idle' ? (
          <TicketOrderInput
            field="quantity"
            label={t('ticketCheckout.quantity')}
            stepLabels={{
              decrease: t('ticketCheckout.decrease'),
              increase: t('ticketCheckout.increase'),
            }}
            value={text}
            onChange={(typed) => setText(typeQuantity(typed))}
            onStep={(step) => setText(stepQuantity(text, step, tier))}
          />
        ) : null}
        <CheckoutRow
          label={t('ticketCheckout.total')}
          value={formatCheckoutTotal(quantity, tier)}
        />
        <Text className="text-[12px] leading-[17px] text-fg-secondary">
          {t('ticketCheckout.gasSeparate')}
        </Text>
        <Text className="text-[12px] leading-[17px] text-fg-secondary">
          {t('ticketCheckout.closes', { time: `${formatTicketTime(closesAt)} (UTC+8)` })}
        </Text>
        {open ? null : (
          <Text className="text-[13px] font-medium leading-[18px] text-fg-primary">
            {t('ticketCheckout.closed')}
          </Text>
        )}
        <AppButton
          text={t('ticketCheckout.create')}
          disabled={!canChoose || !open || quantity === null}
          onPress={create}
        />
      </Card>
    </>
  );
}
