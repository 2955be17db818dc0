/*
 * Draws a gradient card that names the day's video task beside a button that opens
 * `/ticket/video`. The status changes only wording: the requirement picks the hint, and a
 * completed video changes the button's label, while a press leads to the same route either way.
 * Without a status the card still renders, with the general hint and the watch label.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { router } from 'expo-router';
import Video from 'lucide-react-native/icons/video';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { useTicketYieldTokens } from '../shared/useTicketYieldTokens';
import { TicketYieldButton } from './TicketYieldButton';
import type { TicketYieldStatus } from './yieldRecords';

/**
 * At exactly 350 the card still keeps to one row; the comparison is strict.
 */
const NARROW = 350;

interface VideoTaskCardProps {
  status?: TicketYieldStatus;
  /** Of the page's column. */
  width: number;
}

/** Leads to the day's video. */
export function VideoTaskCard({ status, width }: VideoTaskCardProps) {
  const t = useT();
  const colors = useTicketYieldTokens();
  // Large text or a narrow column lets the button drop below the texts: 340 wide at scale 1 may
  // wrap, as may 375 at scale 1.2, but 375 at scale 1 may not.
  const mayWrap = useFontScale() > 1 || width < NARROW;
  // Undefined without a status and null when the status has no requirement; both fall back to the
  // check-in hint.
  const requirement = status?.watchRequirement;
  return (
    <LinearGradient
      colors={[colors.videoFrom, colors.videoTo]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={[styles.card, { flexWrap: mayWrap ? 'wrap' : 'nowrap' }]}
    >
      <View style={styles.task}>
        <View style={[styles.icon, { backgroundColor: colors.videoIconSurface }]}>
          <Icon as={Video} size={22} color={colors.onVideo} />
        </View>
        <View style={styles.texts}>
          <Text style={[styles.title, { color: colors.onVideo }]}>
            {t('ticketYield.videoTask')}
          </Text>
          <Text style={[styles.hint, { color: colors.onVideo }]}>
            {t(
              requirement
                ? `ticketYield.watchRequirement.${requirement}`
                : 'ticketYield.checkInHint',
            )}
          </Text>
        </View>
      </View>
      <TicketYieldButton
        compact
        label={t(status?.videoCompleted ? 'ticketYield.viewTaskAction' : 'ticketYield.watchAction')}
        colors={[colors.checkInFrom, colors.checkInTo]}
        foreground={colors.onCheckIn}
        onPress={() => router.push('/ticket/video')}
      />
    </LinearGradient>
  );
}

/**
 * The basis of 180 on `task` decides when a permitted wrap happens: once 180, the gap and the
 * button no longer fit in a row. `flex-end` then keeps the wrapped button on the right.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    padding: 14,
    borderRadius: 20,
  },
  task: { flexGrow: 1, flexShrink: 1, flexBasis: 180, flexDirection: 'row', gap: 12 },
  icon: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  title: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
  hint: { fontSize: 12, lineHeight: 16 },
});
