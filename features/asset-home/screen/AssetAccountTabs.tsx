/*
 * Draws a row of two tabs and keeps no state of its own. A press only reports the tab through
 * `onChange`; the highlight moves once the caller passes the new `value` back.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

/**
 * The order here is the order on screen. Each name also becomes part of a test ID and of a
 * `platformAccount.` message key, so a new tab needs its message as well.
 */
const TABS = ['platform', 'onchain'] as const;

export type AssetAccountTab = (typeof TABS)[number];

interface AssetAccountTabsProps {
  value: AssetAccountTab;
  onChange: (tab: AssetAccountTab) => void;
}

/** What the user has on the platform, or in the wallet itself. */
export function AssetAccountTabs({ value, onChange }: AssetAccountTabsProps) {
  const t = useT();
  return (
    <Box
      accessibilityRole="tablist"
      className="w-full flex-row rounded-[16px] bg-brand-action-surface p-[4px]"
    >
      {TABS.map((tab) => {
        // Drives both the colours and what screen readers are told.
        const isSelected = tab === value;
        return (
          <Pressable
            key={tab}
            testID={`asset-account-tab-${tab}`}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => onChange(tab)}
            className={cn(
              'min-h-[44px] flex-1 items-center justify-center rounded-[12px] px-[8px] active:opacity-80',
              isSelected && 'bg-brand-primary-border',
            )}
          >
            <Text
              className={cn(
                'text-center font-semibold',
                isSelected ? 'text-brand-on-gradient' : 'text-fg-secondary',
              )}
            >
              {t(`platformAccount.${tab}`)}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
