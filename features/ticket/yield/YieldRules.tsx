/*
 * Renders a link to `/ticket/yield-history` and, below it, a panel with the translated rules and
 * the calendar hint. It takes no props and reads no yield data, so it looks the same while reads
 * load or fail.
 */
import { router } from 'expo-router';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketYieldTokens } from '../shared/useTicketYieldTokens';

/** The way to past payouts, and how a day's yield comes about. */
export function YieldRules() {
  const t = useT();
  const colors = useTicketYieldTokens();
  // The fragment makes the link and the panel direct children of the page's column, whose gap then
  // separates them. The minimum height of 44 keeps the small text easy to press.
  return (
    <>
      <Pressable
        onPress={() => router.push('/ticket/yield-history')}
        className="min-h-[44px] justify-center self-end active:opacity-80"
      >
        <Text underline size="sm" style={{ color: colors.contentPrimary }}>
          {t('ticketAssets.yieldHistory')}
        </Text>
      </Pressable>
      <Box
        className="gap-[8px] rounded-[20px] p-[16px]"
        style={{ backgroundColor: colors.panelSurface }}
      >
        <Text bold size="sm" style={{ color: colors.contentPrimary }}>
          {t('ticketYield.rulesTitle')}
        </Text>
        <Text size="sm" style={{ color: colors.contentSecondary }}>
          {t('ticketYield.rules')}
        </Text>
        <Text size="sm" style={{ color: colors.contentSecondary }}>
          {t('ticketYield.calendarHint')}
        </Text>
      </Box>
    </>
  );
}
