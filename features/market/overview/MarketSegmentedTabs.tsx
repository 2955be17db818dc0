/*
 * Draws the tabs above the market sections as a row of pill buttons. The selected tab belongs to
 * the caller: a press only reports a tab, and the look changes once the new value comes back as a
 * prop.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { MarketTab } from './useMarketController';

/**
 * The order here is the order on screen. Labels are message keys, translated while rendering and
 * not when the module loads.
 */
const TABS: readonly { tab: MarketTab; label: MessageKey }[] = [
  { tab: 'hot', label: 'market.hot' },
  { tab: 'favorites', label: 'market.followed' },
];

interface MarketSegmentedTabsProps {
  selectedTab: MarketTab;
  onChange: (tab: MarketTab) => void;
}

export function MarketSegmentedTabs({ selectedTab, onChange }: MarketSegmentedTabsProps) {
  const t = useT();
  return (
    <Box accessibilityRole="tablist" className="flex-row gap-2">
      {TABS.map(({ tab, label }) => {
        // Decides the colours and also what screen readers are told, so the two can't disagree.
        const isSelected = tab === selectedTab;
        // A press on the tab that is already selected is reported too; setting the same state
        // again changes nothing.
        return (
          <Pressable
            key={tab}
            accessibilityRole="tab"
            aria-selected={isSelected}
            hitSlop={4}
            onPress={() => onChange(tab)}
            className={cn(
              'min-h-[36px] min-w-[76px] items-center justify-center rounded-full px-4 active:opacity-80',
              isSelected ? 'bg-brand-primary-border' : 'bg-brand-action-surface',
            )}
          >
            <Text
              size="sm"
              className={cn(
                'font-semibold',
                isSelected ? 'text-brand-on-gradient' : 'text-fg-secondary',
              )}
            >
              {t(label)}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
