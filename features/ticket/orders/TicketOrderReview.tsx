/*
 * Shows an order and its present cost in a bottom sheet, with one button to confirm it. The
 * component changes and sends nothing itself: closing and confirming go to the caller through
 * `onClose` and `onConfirm`. `order` supplies what was chosen, such as side, type, price and
 * quantity, while `estimate` supplies the computed amounts and any obstacle. The heading, the
 * figures and the alerts are stateless parts that read these two objects, and the colour of the
 * order's side ties the badge, the price and the button together.
 */
import { ScrollView } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { CloseIconButton } from '@/ui/buttons/CloseIconButton';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { Box } from '@/ui/toolkit/Box';
import type { TicketOrderAnalysis, TicketOrderParameters } from '../shared/orderDraft';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import { OrderFigure, toUsdt } from './entry/OrderFigure';
import { ticketOrderBudgetAllows } from './orderIntent';

interface TicketOrderReviewProps {
  isOpen: boolean;
  /** Stays while the sheet slides out. */
  order: TicketOrderParameters | null;
  /** What the order comes to now. */
  estimate: TicketOrderAnalysis | null;
  /**
   * Blocks the confirm button alone; the sheet can still be closed. The alerts below don't set it,
   * so the caller has to take the same obstacles into account.
   */
  disabled: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

/** The user's last look at an order before it goes out. */
export function TicketOrderReview(props: TicketOrderReviewProps) {
  const { isOpen, order, estimate, disabled, onClose, onConfirm } = props;
  const t = useT();
  const theme = useTicketMarketTheme();
  // The content needs both `order` and `estimate`. While either is null the sheet holds nothing,
  // so there is no button that could confirm an order without its figures. The button sits outside
  // the scroll view and stays in reach when the figures are long.
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      showHandle={false}
      scrollable={false}
      contentStyle={{ backgroundColor: theme.surface }}
    >
      {order && estimate ? (
        <>
          <ScrollView className="grow-0" contentContainerClassName="gap-[12px] px-[16px] pt-[18px]">
            <Heading order={order} onClose={onClose} />
            <Figures order={order} estimate={estimate} />
            <Alerts order={order} estimate={estimate} />
          </ScrollView>
          <Box className="px-[16px] pt-[16px]">
            <AppButton
              testID="ticket-order-confirm"
              gradientColors={[theme[order.side], theme[order.side]]}
              text={t('common.confirm')}
              disabled={disabled}
              onPress={onConfirm}
            />
          </Box>
        </>
      ) : null}
    </BottomSheet>
  );
}

type OrderProps = { order: TicketOrderParameters };
/**
 * Shared by the parts that compare the order with its current figures; the heading needs the order
 * alone.
 */
type EstimateProps = OrderProps & { estimate: TicketOrderAnalysis };

function Heading({ order: { side, type }, onClose }: OrderProps & { onClose: () => void }) {
  const t = useT();
  const theme = useTicketMarketTheme();
  // Validity follows from the type instead of being a field of its own: a limit order is labelled
  // with the `gtc` text, any other type with the `ioc` text.
  const validity = t(type === 'limit' ? 'ticketOrder.gtc' : 'ticketOrder.ioc');
  return (
    <Box className="gap-[4px]">
      <Box className="flex-row items-center gap-[8px]">
        <Text
          accessibilityRole="header"
          className="text-[17px] font-bold leading-[23px]"
          style={{ color: theme.primary }}
        >
          TICKET / USDT
        </Text>
        <Box
          className="rounded-full px-[8px] py-[2px]"
          style={{ backgroundColor: rgbaFromHex(theme[side], 0.12) }}
        >
          <Text className="text-[12px] font-semibold leading-[17px]" style={{ color: theme[side] }}>
            {t(`ticketTrade.${side}`)}
          </Text>
        </Box>
        <CloseIconButton onPress={onClose} className="relative right-0 top-0 ml-auto" />
      </Box>
      <Text className="text-[12px] leading-[17px]" style={{ color: theme.secondary }}>
        {`${t(`ticketTrade.types.${type}`)} · ${validity}`}
      </Text>
    </Box>
  );
}

/**
 * Amounts come from `estimate`, but price, quantity and `maxPay` come from the order itself. A
 * null price stands for a market order: the row then shows a text instead of a number and drops
 * the side's colour. A market buy gets one more row with `maxPay`, because its price isn't fixed;
 * a limit buy or any sell leaves that row out.
 */
function Figures({ order, estimate }: EstimateProps) {
  const t = useT();
  const theme = useTicketMarketTheme();
  const { side, type, price, quantity, maxPay } = order;
  const isBuy = side === 'buy';
  return (
    <Box
      className="gap-[10px] rounded-[12px] p-[12px]"
      style={{ backgroundColor: theme.surfaceMuted }}
    >
      <OrderFigure
        label={t('ticketTrade.price')}
        value={price === null ? t('ticketOrder.marketPrice') : toUsdt(price)}
        color={price === null ? undefined : theme[side]}
      />
      <OrderFigure label={t('ticketTrade.quantity')} value={`${quantity} TICKET`} />
      <OrderFigure label={t('ticketOrder.notional')} value={toUsdt(estimate.notional)} />
      <OrderFigure label={t('ticketOrder.fee')} value={toUsdt(estimate.fee)} />
      <OrderFigure
        label={t(isBuy ? 'ticketOrder.totalBuy' : 'ticketOrder.totalSell')}
        value={toUsdt(estimate.total)}
        emphasized
      />
      {isBuy && type === 'market' ? (
        <OrderFigure label={t('ticketOrder.budget')} value={toUsdt(maxPay)} emphasized />
      ) : null}
    </Box>
  );
}

/** What keeps the order back by now. */
function Alerts({ order, estimate: { issue, budget } }: EstimateProps) {
  const t = useT();
  // Compares the budget of the fresh estimate with the order as it was drafted. This matters just
  // for market buys, and a null budget means there is nothing to compare yet, so no alert appears.
  // The check is independent of `issue`, so both alerts can show at once.
  const hasDearerBudget =
    order.side === 'buy' &&
    order.type === 'market' &&
    budget !== null &&
    !ticketOrderBudgetAllows(order, budget);
  return (
    <>
      {issue ? <Alert>{t(`ticketOrder.issues.${issue}`)}</Alert> : null}
      {hasDearerBudget ? (
        <Alert>{t('ticketPlacement.budgetChanged', { value: budget })}</Alert>
      ) : null}
    </>
  );
}

/**
 * Takes a plain string because the text goes straight into one `Text` with the alert role. The
 * sell colour serves as the warning colour here, whatever the order's side.
 */
function Alert({ children }: { children: string }) {
  const theme = useTicketMarketTheme();
  return (
    <Text role="alert" className="text-[13px] leading-[18px]" style={{ color: theme.sell }}>
      {children}
    </Text>
  );
}
