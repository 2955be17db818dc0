/*
 * Shows the record tabs in a row that scrolls sideways and marks the one the parent names. A press
 * only reports an id; the mark moves when the parent passes it back.
 */
import { ScrollView } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TicketRecordTab } from '../../shared/marketState';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

/**
 * Also the order on screen. Each id completes a translation key, 'trades' giving
 * 'ticketRecords.tabs.trades', so a new tab needs a text under its own key.
 */
const TABS: readonly TicketRecordTab[] = ['current', 'positions', 'history', 'trades'];

interface RecordTabsProps {
  tab: TicketRecordTab;
  onChange: (tab: TicketRecordTab) => void;
}

export function RecordTabs({ tab, onChange }: RecordTabsProps) {
  const t = useT();
  const theme = useTicketMarketTheme();
  return (
    <ScrollView
      horizontal
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      className="min-w-0 flex-1"
      contentContainerClassName="gap-[18px]"
    >
      {TABS.map((id) => {
        // Tabs that aren't selected keep a transparent border of the same width, so no label
        // shifts when the selection moves.
        const isSelected = id === tab;
        return (
          <Pressable
            key={id}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => onChange(id)}
            className="min-h-[44px] justify-center border-b-2 active:opacity-70"
            style={{ borderColor: isSelected ? theme.accent : 'transparent' }}
          >
            <Text
              className="text-[14px] font-semibold leading-[19px]"
              style={{ color: isSelected ? theme.primary : theme.muted }}
            >
              {t(`ticketRecords.tabs.${id}`)}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}
