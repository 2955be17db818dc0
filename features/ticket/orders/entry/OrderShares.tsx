/*
 * Offers one button for each preset percentage of the largest quantity that can be ordered. Each
 * render works out the quantity behind every button, and that one figure serves both to mark the
 * button and as what a press reports. The quantity itself stays with the parent.
 */
import { useWindowDimensions } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { TICKET_ORDER_PERCENTAGES, ticketOrderRatio } from '../../market/orderInput';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

interface OrderSharesProps {
  /** Null while it can't be told. */
  maxQuantity: string | null;
  /**
   * Compared with the shares as text, so '5' and '5.0' would count as different and leave the
   * button unmarked.
   */
  quantity: string;
  onChange: (quantity: string) => void;
  color: string;
  softColor: string;
}

/** Shortcuts to a part of what the user can order. */
export function OrderShares(props: OrderSharesProps) {
  const { maxQuantity, quantity, onChange, color, softColor } = props;
  const t = useT();
  const theme = useTicketMarketTheme();
  // With a basis of 40% two buttons fit in a row, as a third would bring it to 120%; they then
  // grow to fill it.
  const { width } = useWindowDimensions();
  // Beside the order book large texts and small phones need two rows.
  const flexBasis = useFontScale() > 1 || width < 360 ? '40%' : 0;
  // Only null switches the buttons off; a maximum of '0' leaves them enabled.
  const isOff = maxQuantity === null;
  return (
    <Box className="flex-row flex-wrap gap-[4px]" style={{ opacity: isOff ? 0.45 : 1 }}>
      {TICKET_ORDER_PERCENTAGES.map((percent) => {
        const share = isOff ? null : ticketOrderRatio(maxQuantity, percent);
        // While the maximum is null the share is null too, which equals no quantity, so nothing is
        // marked. Percentages that come to the same quantity are marked together.
        const isChosen = share === quantity;
        return (
          <Pressable
            key={percent}
            accessibilityLabel={t('ticketOrder.usePercent', { percent })}
            aria-selected={isChosen}
            disabled={isOff}
            onPress={() => onChange(share ?? quantity)}
            hitSlop={{ top: 6, bottom: 6 }}
            className="min-h-[32px] min-w-0 grow items-center justify-center rounded-[8px] border-hairline active:opacity-70"
            style={{
              flexBasis,
              borderColor: isChosen ? color : theme.border,
              backgroundColor: isChosen ? softColor : theme.surfaceMuted,
            }}
          >
            <Text
              numberOfLines={1}
              className="text-[11px] leading-[15px]"
              style={{ color: isChosen ? color : theme.secondary }}
            >
              {`${percent}%`}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
