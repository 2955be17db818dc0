/*
 * Shows a panel with the state of the day's video, the points credited today and a button to the
 * yield page. The status comes from the yield query for the page's funds and the current content
 * locale, while emptiness and hiding come from the shared `AssetPage`. The status sets the text,
 * the button's label and whether it can be pressed: it stays disabled while the day is unknown,
 * and a finished video keeps it enabled even if watching is not.
 */
import { router } from 'expo-router';
import CalendarCheck from 'lucide-react-native/icons/calendar-check-2';
import { StyleSheet, View } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { useContentLocale } from '../shared/useContentLocale';
import { useTicketTheme } from '../shared/useTicketTheme';
import { useTicketYieldTokens } from '../shared/useTicketYieldTokens';
import { TicketAssetIcon } from '../TicketAssetIcon';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { TicketYieldButton } from '../yield/TicketYieldButton';
import { useTicketYield } from '../yield/useTicketYield';
import type { AssetPage } from './useAssetPage';

/** Whether the day's video was watched, and what the day has brought. */
export function DailyVideo({ page }: { page: AssetPage }) {
  const t = useT();
  const { inset, primary, secondary, accent } = useTicketTheme();
  const colors = useTicketYieldTokens();
  const { status } = useTicketYield(page.funds, useContentLocale(), 'status');
  // After a failed read any data still held is ignored, so the panel falls back to not completed
  // and a disabled button.
  const day = status.isError ? undefined : status.data;
  // Compared with true, so a day not yet loaded counts as not completed.
  const isDone = day?.videoCompleted === true;
  // An empty account is known to have earned nothing and passes zero; otherwise a missing payout
  // goes to the formatter as undefined.
  const credited = formatTicketPoints(page.isEmpty ? '0' : day?.todayPayout?.ptsAmount);
  return (
    <View style={[styles.panel, { backgroundColor: inset }]}>
      <Icon as={CalendarCheck} size={28} color={accent} />
      <View style={styles.task}>
        <Text size="sm" className="font-semibold" style={{ color: primary }}>
          {t('ticketYield.dailyVideo')}
        </Text>
        <Text size="xs" style={{ color: secondary }}>
          {t(isDone ? 'ticketYield.completed' : 'ticketYield.incomplete')}
        </Text>
      </View>
      <View style={styles.reward}>
        <Text size="xs" style={{ color: secondary }}>
          {t('ticketYield.creditedToday')}
        </Text>
        <View style={styles.amount}>
          <TicketAssetIcon asset="pts" size={20} />
          <Numeric
            text={page.hidden ? '••••' : credited}
            weight="semibold"
            className="text-sm"
            style={{ color: primary }}
          />
        </View>
        <TicketYieldButton
          compact
          label={t(isDone ? 'ticketYield.viewVideo' : 'ticketYield.watchVideo')}
          colors={[colors.videoFrom, colors.videoTo]}
          foreground={colors.onVideo}
          disabled={!day?.watchingEnabled && !isDone}
          onPress={() => router.push('/ticket/yield')}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 14,
  },
  task: { flex: 1, minWidth: 90, gap: 2 },
  reward: { flexGrow: 1, alignItems: 'flex-end', gap: 4 },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
