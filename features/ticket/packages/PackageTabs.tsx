/*
 * Draws one tab for each entry of PACKAGE_TABS, in the order of that array, and reports the
 * pressed id to the parent. The selected tab is a prop, so a press changes nothing on the screen
 * until the parent passes the new one.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { PACKAGE_TABS, type PackageTab } from './usePackagesScreen';

interface PackageTabsProps {
  tab: PackageTab;
  /**
   * Called for a press on the selected tab as well.
   */
  onChange: (tab: PackageTab) => void;
}

/**
 * The id is also the end of the translation key: "exchange" reads ticketPackages.exchange, so a
 * new tab needs a text under its id.
 */
export function PackageTabs({ tab, onChange }: PackageTabsProps) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  return (
    <Box accessibilityRole="tablist" className="flex-row flex-wrap gap-x-[24px] gap-y-[4px]">
      {PACKAGE_TABS.map((id) => {
        const isSelected = id === tab;
        // The border keeps its width when unselected and only turns transparent, so the text
        // doesn't jump on selection.
        return (
          <Pressable
            key={id}
            accessibilityRole="tab"
            aria-selected={isSelected}
            hitSlop={8}
            onPress={() => onChange(id)}
            className="min-h-[32px] justify-center border-b-2 active:opacity-70"
            style={{ borderColor: isSelected ? accentHighlight : 'transparent' }}
          >
            <Text
              className={cn(
                'text-[15px] leading-[20px]',
                isSelected ? 'font-semibold text-fg-primary' : 'text-fg-secondary',
              )}
            >
              {t(`ticketPackages.${id}`)}
            </Text>
          </Pressable>
        );
      })}
    </Box>
  );
}
