/*
 * Draws the order form without keeping any state of its own. Each render works out an analysis
 * from the draft and the conditions, and from that the parameters of an order, if there can be
 * one. An edit hands a whole new draft to the parent and comes back as a prop. The button works
 * only while there are parameters, and passes exactly these on to the review.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { stepTicketOrderValue } from '../market/orderInput';
import type {
  TicketOrderAnalysis,
  TicketOrderDraft,
  TicketOrderIssue,
  TicketOrderParameters,
} from '../shared/orderDraft';
import { TicketOrderInput } from '../shared/TicketOrderInput';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import { OrderChoices } from './entry/OrderChoices';
import { OrderShares } from './entry/OrderShares';
import { OrderSummary } from './entry/OrderSummary';
import { estimateOrder, type TicketOrderConditions, toOrderParameters } from './orderRules';

interface TicketOrderFormProps {
  /**
   * Price and quantity are the text as typed, which may be empty.
   */
  draft: TicketOrderDraft;
  onChange: (draft: TicketOrderDraft) => void;
  /**
   * A balance of null means that it isn't known; it is shown as a dash, not as zero.
   */
  conditions: TicketOrderConditions;
  /** A new order may be sent now. */
  enabled: boolean;
  onReview: (order: TicketOrderParameters) => void;
  /**
   * Without the tabs the side still comes from the draft, so the parent has to set it.
   */
  showSideTabs: boolean;
  compact: boolean;
}

/** Where the user says what to buy or sell. */
export function TicketOrderForm(props: TicketOrderFormProps) {
  const { draft, onChange, conditions, enabled, onReview, showSideTabs, compact } = props;
  const t = useT();
  const theme = useTicketMarketTheme();
  const { side, type } = draft;
  // The side doubles as a name in the theme, which needs `buy` and `sell` as well as `buySoft` and
  // `sellSoft`.
  const color = theme[side];
  const softColor = theme[`${side}Soft`];
  const analysis = estimateOrder(draft, conditions);
  // Null while the form is disabled, whatever has been typed. The button and its handler both go
  // by this one value.
  const order = enabled ? toOrderParameters(draft, analysis, conditions.agreement) : null;

  // Fields not named are kept, so a price typed for a limit order is still there after a look at
  // the market type.
  const change = (part: Partial<TicketOrderDraft>) => onChange({ ...draft, ...part });
  // A function that gives an element, not a component. A component defined in here would be a new
  // type on each render, and the input would lose its focus with each key typed.
  const inputOf = (field: 'price' | 'quantity') => (
    <TicketOrderInput
      field={field}
      compact={compact}
      value={draft[field]}
      onChange={(value) => change({ [field]: value })}
      onStep={(direction) =>
        change({ [field]: stepTicketOrderValue({ value: draft[field], field, direction }) })
      }
    />
  );
  return (
    <Box className={compact ? 'gap-[8px]' : 'gap-[12px]'}>
      {showSideTabs ? (
        <OrderChoices
          role="tab"
          options={(['buy', 'sell'] as const).map((id) => ({ id, label: t(`ticketTrade.${id}`) }))}
          value={side}
          onChange={(chosen) => change({ side: chosen })}
          color={color}
          softColor={softColor}
        />
      ) : null}
      <OrderChoices
        role="radio"
        options={(['limit', 'market'] as const).map((id) => ({
          id,
          label: t(`ticketTrade.types.${id}`),
        }))}
        value={type}
        onChange={(chosen) => change({ type: chosen })}
        color={theme.primary}
        softColor={theme.surface}
      />
      {type === 'limit' ? inputOf('price') : <MarketPrice />}
      {inputOf('quantity')}
      <Text className="text-[12px] leading-[17px]" style={{ color }}>
        {side === 'buy'
          ? t('ticketOrder.buyBalance', { value: conditions.usdtAvailable ?? '—' })
          : t('ticketOrder.sellBalance', { value: conditions.t1Available ?? '—' })}
      </Text>
      <OrderShares
        maxQuantity={analysis.maxQuantity}
        quantity={draft.quantity}
        onChange={(quantity) => change({ quantity })}
        color={color}
        softColor={softColor}
      />
      <IssueLine draft={draft} issue={analysis.issue} />
      {side === 'sell' && conditions.t1Available === null ? (
        <Hint>{t('ticketOrder.t1Unavailable')}</Hint>
      ) : null}
      <OrderSummary draft={draft} analysis={analysis} />
      <AppButton
        testID="ticket-order-review"
        size={compact ? 'sm' : 'md'}
        gradientColors={[color, color]}
        text={t(enabled ? `ticketTrade.${side}` : 'ticketTrade.unavailable')}
        disabled={order === null}
        onPress={() => order && onReview(order)}
      />
      <Hint>{t(type === 'limit' ? 'ticketOrder.gtc' : 'ticketOrder.ioc')}</Hint>
    </Box>
  );
}

/**
 * Takes the place of the price field, as a market order has no price to type.
 */
function MarketPrice() {
  const t = useT();
  const theme = useTicketMarketTheme();
  return (
    <Box
      className="min-h-[48px] justify-center gap-[2px] rounded-[12px] px-[12px] py-[6px]"
      style={{ backgroundColor: theme.surfaceMuted }}
    >
      <Text className="text-[14px] font-medium leading-[19px]" style={{ color: theme.primary }}>
        {t('ticketOrder.marketPrice')}
      </Text>
      <Hint>{t('ticketOrder.ioc')}</Hint>
    </Box>
  );
}

/** The page around the form tells these. */
const SHOWN_ELSEWHERE: ReadonlySet<TicketOrderIssue> = new Set([
  'marketUnavailable',
  'marketClosed',
  'balanceUnavailable',
  'agreementUnavailable',
  'agreementRequired',
]);

function IssueLine({
  draft,
  issue,
}: Pick<TicketOrderFormProps, 'draft'> & Pick<TicketOrderAnalysis, 'issue'>) {
  // The name of the issue is part of the message key, so a new issue needs a text too unless it is
  // shown elsewhere.
  const t = useT();
  const theme = useTicketMarketTheme();
  // An empty price isn't worth an alert yet: with '' the line stays away, while any other price
  // that leads to 'invalidPrice' shows it.
  const isUntouched = issue === 'invalidPrice' && draft.price === '';
  // Only the line is left out. The analysis keeps its issue, and `toOrderParameters` still gets
  // it.
  if (!issue || isUntouched || SHOWN_ELSEWHERE.has(issue)) return null;
  return (
    <Text role="alert" className="text-[12px] leading-[17px]" style={{ color: theme.sell }}>
      {t(`ticketOrder.issues.${issue}`)}
    </Text>
  );
}

function Hint({ children }: { children: string }) {
  const theme = useTicketMarketTheme();
  return (
    <Text className="text-[11px] leading-[15px]" style={{ color: theme.secondary }}>
      {children}
    </Text>
  );
}
