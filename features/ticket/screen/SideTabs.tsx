/*
 * Draws the buy and sell tabs and reports which one is pressed. It keeps no state: the tab looks
 * selected once the parent passes the new `side` back. Pressing the selected tab calls `onChange`
 * too, so the parent must cope with an unchanged side.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TicketSide } from '../shared/orderRecords';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';

/**
 * Each id is at once the reported side, the key of its color in the palette and the end of its
 * translation key, so another id needs all of these.
 */
const SIDES = ['buy', 'sell'] as const;

interface SideTabsProps {
  side: TicketSide;
  onChange: (side: TicketSide) => void;
}

export function SideTabs({ side, onChange }: SideTabsProps) {
  const t = useT();
  const palette = useTicketMarketTheme();
  return (
    <Box
      accessibilityRole="tablist"
      className="flex-row rounded-[10px] p-[3px]"
      style={{ backgroundColor: palette.surfaceMuted }}
    >
      {SIDES.map((id) => {
        // The selected tab takes the color of its side with white text; the other one lets the
        // muted bar show through.
        const isSelected = id === side;
        return (
          <Pressable
            key={id}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => onChange(id)}
            className="min-h-[40px] flex-1 items-center justify-center rounded-[8px] active:opacity-80"
            style={isSelected ? { backgroundColor: palette[id] } : undefined}
          >
            <Text
              size="sm"
              className="font-semibold"
              style={{ color: isSelected ? '#FFFFFF' : palette.secondary }}
            >
              {t(`ticketTrade.${id}`)}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
