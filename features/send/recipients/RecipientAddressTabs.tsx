/*
 * Draws the row of tabs above the recipient lists. Which one is active is up to the parent: a
 * press reports the tab's key, and the row changes once that key comes back as activeTab.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

/**
 * The picker looks up its lists by these keys, so a new one needs a tab here and a list there.
 */
export type RecipientTab = 'recent' | 'wallet' | 'addressBook';

/**
 * The order here is the order on the screen. Labels are message keys, translated on rendering so
 * that they follow the language.
 */
const TABS: readonly { key: RecipientTab; label: MessageKey }[] = [
  { key: 'recent', label: 'token.addressTag.recent' },
  { key: 'wallet', label: 'token.addressTag.wallet' },
  { key: 'addressBook', label: 'token.addressTag.addressBook' },
];

interface RecipientAddressTabsProps {
  activeTab: RecipientTab;
  /**
   * Also called for the tab that is already active.
   */
  onChange: (tab: RecipientTab) => void;
}

export function RecipientAddressTabs({ activeTab, onChange }: RecipientAddressTabsProps) {
  const t = useT();
  return (
    <Box accessibilityRole="tablist" className="flex-row flex-wrap gap-[7px]">
      {TABS.map(({ key, label }) => {
        const isActive = key === activeTab;
        // At 32 high, the hit slop of 6 above and below makes a target of 44 for the finger.
        return (
          <Pressable
            key={key}
            testID={`recipient-tab-${key}`}
            accessibilityRole="tab"
            aria-selected={isActive}
            hitSlop={6}
            onPress={() => onChange(key)}
            className={cn(
              'min-h-[32px] justify-center rounded-full px-[14px] active:opacity-80',
              isActive ? 'bg-brand-primary-border' : 'bg-brand-cancel-surface',
            )}
          >
            <Text
              size="sm"
              numberOfLines={1}
              className={cn('font-bold', isActive ? 'text-brand-on-gradient' : 'text-fg-primary')}
            >
              {t(label)}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
