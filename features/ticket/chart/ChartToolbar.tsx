/*
 * Draws the chart's title and one tab for each candle interval. The tabs follow
 * TICKET_CANDLE_INTERVALS in order, and each id is also part of a translation key, so a new
 * interval needs its text too. Which one is selected is up to the parent.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { TICKET_CANDLE_INTERVALS, type TicketCandleInterval } from '../shared/candles';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';

interface ChartToolbarProps {
  interval: TicketCandleInterval;
  onIntervalChange: (interval: TicketCandleInterval) => void;
}

export function ChartToolbar({ interval, onIntervalChange }: ChartToolbarProps) {
  const t = useT();
  const palette = useTicketMarketTheme();
  return (
    <Box className="flex-row flex-wrap items-center justify-between gap-x-[8px]">
      <Text
        numberOfLines={1}
        size="sm"
        className="font-semibold"
        style={{ color: palette.primary }}
      >
        {t('ticketMarket.title')}
      </Text>
      <Box accessibilityRole="tablist" className="flex-row gap-[2px]">
        {TICKET_CANDLE_INTERVALS.map((id) => {
          // Decides the colours, the state told to screen readers and whether a press counts. A
          // tab is at least 28 high, and with 8 more on either side it can be touched over 44.
          const isSelected = id === interval;
          return (
            <Pressable
              key={id}
              accessibilityRole="tab"
              aria-selected={isSelected}
              hitSlop={{ top: 8, bottom: 8 }}
              onPress={() => {
                // A press on the selected tab is dropped, so the parent hears of real changes
                // only.
                if (!isSelected) onIntervalChange(id);
              }}
              className="min-h-[28px] min-w-[38px] items-center justify-center rounded-[8px] px-[6px] active:opacity-80"
              style={isSelected ? { backgroundColor: palette.accent } : undefined}
            >
              <Text
                size="xs"
                className="font-medium"
                style={{ color: isSelected ? '#FFFFFF' : palette.secondary }}
              >
                {t(`ticketMarket.intervals.${id}`)}
              </Text>
            </Pressable>
          );
        })}
      </Box>
    </Box>
  );
}
