/*
 * Draws one day of the calendar: its number, a line of text below, and a badge if the day was
 * credited. The flags arrive as props and are used twice, for the words shown and read out, and in
 * `chooseLook` for the colours. The cell keeps no state of its own.
 */
import { LinearGradient } from 'expo-linear-gradient';
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import { StyleSheet, View } from 'react-native';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import type { TicketYieldPalette } from '../shared/useTicketYieldTokens';
import type { CalendarDay } from './calendarMonth';

interface CalendarDayCellProps extends CalendarDay {
  isToday: boolean;
  isCredited: boolean;
  isCheckedIn: boolean;
  colors: TicketYieldPalette;
}

/**
 * The number is cut from the end of the date: for "2026-05-06", `slice(8)` gives "06" and `Number`
 * drops the zero.
 */
export function CalendarDayCell(props: CalendarDayCellProps) {
  const { date, isToday, isCredited, isCheckedIn, colors } = props;
  const t = useT();
  const labelSize = useLanguage() === 'zh-Hans' ? 12 : 9;
  // The order matters, because only the first mark is shown: a day that was both checked in and
  // credited reads as checked in. The spoken label names both.
  const marks = [
    ...(isCheckedIn ? [t('ticketYield.checkedInDay')] : []),
    ...(isCredited ? [t('ticketYield.credited')] : []),
  ];
  // The no-break space keeps the line in place on a day without any text, so its cell doesn't
  // become lower than its neighbours.
  const label = marks[0] ?? (isToday ? t('ticketYield.today') : '\u00a0');
  const look = chooseLook(props);
  return (
    <View
      accessible
      aria-label={[date, ...marks].join(', ')}
      style={[styles.cell, { backgroundColor: look.surface }]}
    >
      {isToday ? (
        <LinearGradient
          colors={[colors.todayFrom, colors.todayTo]}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
      {isCredited ? (
        <Icon as={BadgeCheck} size={10} color={look.label} style={styles.badge} />
      ) : null}
      <Text style={[styles.day, { color: look.day }]}>{Number(date.slice(8))}</Text>
      <Text numberOfLines={1} style={{ fontSize: labelSize, lineHeight: 14, color: look.label }}>
        {label}
      </Text>
    </View>
  );
}

function chooseLook({ isQuiet, isToday, isCredited, colors }: CalendarDayCellProps) {
  const surface = isQuiet ? colors.quietCellSurface : colors.cellSurface;
  // Today is decided first, even if it was credited too, because its gradient covers the surface
  // and the text needs the colours meant for it.
  if (isToday) return { surface, day: colors.onToday, label: colors.onToday };
  const label = colors.positive;
  if (isCredited) return { surface: colors.positiveSurface, day: colors.contentPrimary, label };
  return { surface, day: isQuiet ? colors.mutedDayText : colors.dayText, label };
}

const styles = StyleSheet.create({
  cell: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    paddingVertical: 5,
    borderRadius: 10,
    overflow: 'hidden',
  },
  badge: { position: 'absolute', top: 2, right: 2 },
  day: { fontSize: 14, lineHeight: 18, fontWeight: '600', fontVariant: ['tabular-nums'] },
});
