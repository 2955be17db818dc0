/*
 * Draws a row of two tab labels above the web view of slot 0. Neither label has a press handler
 * and the open one is set by a literal, so there is no state to keep and the web view below stays
 * in place whatever is touched. The labels take one share of the row's width each and an empty box
 * takes two, which keeps both labels in the left half.
 */
import { StyleSheet } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { BottomTabWebview } from './BottomTabWebview';

/** The exchange under its tab row. The contracts are announced, not open. */
export function TradeTabContent() {
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box className="flex-1">
      <Box
        accessibilityRole="tablist"
        className="flex-row bg-brand-page-bg px-[16px]"
        style={{
          borderBottomWidth: StyleSheet.hairlineWidth,
          borderBottomColor: brand.sheetBorder,
        }}
      >
        <TradeTab title={t('pelvastra.tradeExchange')} isOpen />
        <TradeTab title={t('pelvastra.tradeContracts')} isOpen={false} />
        <Box className="flex-[2]" />
      </Box>
      <BottomTabWebview slot={0} />
    </Box>
  );
}

/**
 * The open flag sets look and accessibility together: a closed tab is announced as disabled, in
 * the secondary colour and without the underline. The underline is positioned absolutely, so both
 * titles stay at the same height.
 */
function TradeTab({ title, isOpen }: { title: string; isOpen: boolean }) {
  return (
    <Box
      accessible
      accessibilityRole="tab"
      aria-selected={isOpen}
      aria-disabled={!isOpen}
      className="min-h-[44px] flex-1 items-center justify-center"
    >
      <Text
        numberOfLines={1}
        className={cn(
          'font-semibold text-[15px] leading-[22px]',
          isOpen ? 'text-fg-primary' : 'text-fg-secondary',
        )}
      >
        {title}
      </Text>
      {isOpen ? (
        <Box className="absolute bottom-0 h-[2px] w-[30px] bg-brand-primary-border" />
      ) : null}
    </Box>
  );
}
