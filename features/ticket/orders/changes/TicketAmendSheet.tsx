/*
 * Lets the user type or step a new price for a resting limit order and submits it. The outer sheet
 * owns the typed text and remembers the last order, so its content survives the closing animation;
 * the form inside is controlled by it. Each edit runs through `readNewPrice`, which yields a price
 * ready to send or null, and null keeps the button disabled. After submitting, the sheet closes at
 * once and the outcome is followed through the `amendment` object elsewhere.
 */
import BigNumber from 'bignumber.js';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { PRICE_DECIMALS, readPrice } from '../../market/orderFigures';
import { stepTicketOrderValue } from '../../market/orderInput';
import type { TicketAmendment } from '../../shared/marketState';
import type { TicketOrder } from '../../shared/orderRecords';
import { TicketOrderInput } from '../../shared/TicketOrderInput';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

interface TicketAmendSheetProps {
  /** Null while the sheet is closed. */
  order: TicketOrder | null;
  amendment: TicketAmendment;
  onClose: () => void;
}

/** Gives an order that waits in the market another price. */
export function TicketAmendSheet({ order, amendment, onClose }: TicketAmendSheetProps) {
  const brand = useBrandTokens();
  // `opened` is the `order` prop seen last, `shown` the order on display, `price` the text in the
  // field. `opened` and `shown` differ only after closing, when `opened` is null and `shown` keeps
  // the last order.
  const [edited, setEdited] = useState({ opened: order, shown: order, price: '' });
  // Setting state during render makes React render again before the children appear, so the form
  // doesn't flash the previous order's price. The loop ends because `opened` then equals `order`.
  // The comparison is by identity: a different object, even for the same order, starts over with
  // that order's price and drops what was typed.
  if (edited.opened !== order) {
    // What is shown stays while the sheet slides out.
    setEdited(order ? startWith(order) : { ...edited, opened: null });
  }
  const { shown, price } = edited;
  return (
    <BottomSheet
      isOpen={order !== null}
      onClose={onClose}
      showHandle={false}
      scrollable={false}
      avoidKeyboard
      contentStyle={{ backgroundColor: brand.actionSurface }}
    >
      {shown ? (
        <AmendForm
          order={shown}
          amendment={amendment}
          price={price}
          onChange={(text) => setEdited({ ...edited, price: text })}
          onClose={onClose}
        />
      ) : null}
    </BottomSheet>
  );
}

/**
 * Fills the field with the current price, or leaves it empty for an order that has none.
 */
function startWith(order: TicketOrder) {
  return { opened: order, shown: order, price: order.price ?? '' };
}

/**
 * Replaces the nullable `order` of the sheet with a required one, since the form is rendered just
 * when there is something to show.
 */
interface AmendFormProps extends Omit<TicketAmendSheetProps, 'order'> {
  order: TicketOrder;
  price: string;
  onChange: (price: string) => void;
}

function AmendForm({ order, amendment, price, onChange, onClose }: AmendFormProps) {
  const { side, remainingQuantity } = order;
  const t = useT();
  const brand = useBrandTokens();
  const theme = useTicketMarketTheme();
  const color = side === 'buy' ? brand.safetyAccent : brand.errorAccent;
  // Worked out anew on each render from the text, so the button's state and the price that is sent
  // can't drift apart.
  const newPrice = readNewPrice(order, price);
  return (
    <Box className="gap-[16px] px-[16px] pt-[18px]">
      <Box className="flex-row flex-wrap items-start justify-between gap-[8px]">
        <Box className="shrink gap-[2px]">
          <Text accessibilityRole="header" className="text-[17px] font-bold leading-[23px]">
            {t('ticketAmend.title')}
          </Text>
          <Text className="text-[12px] leading-[17px] text-fg-secondary">TICKET / USDT</Text>
        </Box>
        <Text className="text-[13px] font-semibold leading-[23px]" style={{ color }}>
          {`${t(`ticketTrade.${side}`)} · ${t('ticketTrade.types.limit')}`}
        </Text>
      </Box>
      <TicketOrderInput
        field="price"
        value={price}
        onChange={onChange}
        onStep={(direction) =>
          onChange(stepTicketOrderValue({ value: price, field: 'price', direction }))
        }
      />
      <Box
        className="gap-[4px] rounded-[12px] p-[12px]"
        style={{ backgroundColor: theme.surfaceMuted }}
      >
        <Box className="flex-row flex-wrap justify-between gap-x-[8px]">
          <Text className="text-[13px] leading-[18px] text-fg-secondary">
            {t('ticketAmend.remaining')}
          </Text>
          <Text className="text-[13px] font-medium leading-[18px]">
            {`${remainingQuantity} TICKET`}
          </Text>
        </Box>
        <Text className="text-[12px] leading-[17px] text-fg-secondary">
          {t('ticketAmend.noIncrease')}
        </Text>
      </Box>
      <AppButton
        gradientColors={[color, color]}
        text={t('ticketAmend.confirm')}
        loading={amendment.busy}
        disabled={!newPrice || amendment.busy || !amendment.canSubmit}
        onPress={() => {
          // Narrows the type for `submit`; the button is disabled in this case anyway.
          if (!newPrice) return;
          // The result isn't awaited. The sheet closes right away, and a change that stays open
          // shows up in `AmendmentNotice`.
          amendment.submit(order, newPrice);
          onClose();
        }}
      />
    </Box>
  );
}

/** The typed price as it is sent; null where it is none or not a new one. */
function readNewPrice({ canCancel, type, price: current }: TicketOrder, text: string) {
  // An order that can't be cancelled, or isn't a limit order, can't take a new price either,
  // whatever the text says.
  const price = canCancel && type === 'limit' ? readPrice(text) : null;
  // Compares numbers and not texts: with a current price of "1.5", typing "1.50" gives null,
  // because nothing would change. A missing current price counts as 0. The result is written with
  // a fixed number of decimals, so equal prices are sent in the same form.
  return !price || price.eq(BigNumber(current ?? 0)) ? null : price.toFixed(PRICE_DECIMALS);
}
