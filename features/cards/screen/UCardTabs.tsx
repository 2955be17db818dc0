/*
 * Draws the tab bar from UCARD_TABS, which settles which tabs there are and in what order. The
 * selected tab belongs to the parent: a press only reports a tab through onSelect, and the bar
 * changes when selected does. Tab turns its count into both a badge and a spoken label.
 */
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCARD_TABS, type UCardTab } from './useUCardPage';

interface UCardTabsProps {
  selected: UCardTab;
  /** Shown on the tab of orders. */
  openOrders: number;
  /**
   * Locks the whole bar, the selected tab included.
   */
  disabled: boolean;
  onSelect: (tab: UCardTab) => void;
}

export function UCardTabs({ selected, openOrders, disabled, onSelect }: UCardTabsProps) {
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box
      accessibilityRole="tablist"
      className="flex-row border-b-hairline"
      style={{ borderColor: brand.sheetBorder }}
    >
      {UCARD_TABS.map((tab) => {
        // The label's message key is built from the tab's name, so a new entry in UCARD_TABS needs
        // a message under 'ucard.tabs'.
        const isSelected = tab === selected;
        return (
          <Tab
            key={tab}
            label={t(`ucard.tabs.${tab}`)}
            count={tab === 'orders' ? openOrders : 0}
            selected={isSelected}
            disabled={disabled}
            onPress={() => onSelect(tab)}
          />
        );
      })}
    </Box>
  );
}

interface TabProps {
  label: string;
  /**
   * Zero means no badge and a spoken label without a number.
   */
  count: number;
  selected: boolean;
  disabled: boolean;
  onPress: () => void;
}

function Tab({ label, count, selected, disabled, onPress }: TabProps) {
  const t = useT();
  const brand = useBrandTokens();
  const format = new Intl.NumberFormat(useLanguage());
  const total = format.format(count);
  // The badge is capped, so 99 shows as 99 and 100 as 99+, while the spoken label carries the full
  // total. The badge is hidden from screen readers because that label already contains the number.
  // An unselected tab keeps a transparent border of the same width, so selecting it does not shift
  // its text.
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={count ? t('ucard.history.activeTabLabel', { label, total }) : label}
      accessibilityState={{ selected, disabled }}
      disabled={disabled}
      onPress={onPress}
      className="min-h-[48px] min-w-0 flex-1 items-center justify-center border-b-2 px-[4px] active:opacity-70"
      style={{ borderColor: selected ? brand.primaryBorder : 'transparent' }}
    >
      <Box className="flex-row items-center gap-[4px]">
        <Text
          className={cn(
            'shrink text-center text-[14px] font-medium leading-[20px]',
            selected ? 'text-brand-accent' : 'text-fg-secondary',
          )}
        >
          {label}
        </Text>
        {count ? (
          <Box
            aria-hidden
            importantForAccessibility="no-hide-descendants"
            className="min-w-[18px] items-center rounded-full px-[5px]"
            style={{ backgroundColor: brand.accentHighlight }}
          >
            <Text className="text-[11px] font-semibold leading-[18px] text-fg-inverse">
              {count > 99 ? `${format.format(99)}+` : total}
            </Text>
          </Box>
        ) : null}
      </Box>
    </Pressable>
  );
}
