/*
 * Shows a month of days with marks for check-ins and payouts, arrows to turn the month, and the
 * button to check in. Status and payouts come from the parent and are turned into sets of dates,
 * in which every cell is looked up. `calendarMonth` makes the name and the weeks out of a day and
 * an offset. Only that offset and a fallback day are kept here; checking in is left to
 * `onCheckIn`.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { clock } from '@/platform/clock/clock';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ticketBusinessDay } from '../shared/ticketClock';
import { type TicketYieldPalette, useTicketYieldTokens } from '../shared/useTicketYieldTokens';
import { CalendarDayCell } from './CalendarDayCell';
import { CalendarSurface } from './CalendarSurface';
import { calendarMonth } from './calendarMonth';
import { TicketYieldButton } from './TicketYieldButton';
import { TicketYieldHeading } from './TicketYieldHeading';
import type { TicketYieldPayout, TicketYieldStatus } from './yieldRecords';

/**
 * These are the column heads in order, so each week has to begin with a Sunday for the days to
 * stand below their names.
 */
const WEEKDAYS = ['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'] as const;

interface TicketYieldCalendarProps {
  /**
   * While this is missing, the month still shows, but without a mark for today or for check-ins.
   */
  status?: TicketYieldStatus;
  payouts: readonly TicketYieldPayout[];
  disabled: boolean;
  onCheckIn: () => void;
}

/** One month with the days that were checked in or paid. */
export function TicketYieldCalendar(props: TicketYieldCalendarProps) {
  const { status, payouts, disabled, onCheckIn } = props;
  const t = useT();
  const colors = useTicketYieldTokens();
  // Counted in months from the month of the business day: 0 is that month, and two presses on the
  // left arrow give -2.
  const [offset, setOffset] = useState(0);
  // Read once, when the calendar first renders, so the fallback doesn't change between renders. As
  // soon as there is a status, its business day takes over and the same offset counts from there.
  const [dayAtStart] = useState(() => ticketBusinessDay(new Date(clock.now()).toISOString()));
  const { name, weeks } = calendarMonth(status?.businessDay ?? dayAtStart, offset);
  // Today's payout comes separately in the status and is added to the listed ones. Should the list
  // hold that day too, the set below keeps its date once.
  const paid = status?.todayPayout ? [...payouts, status.todayPayout] : payouts;
  const credited = new Set(paid.map(({ settleDate }) => settleDate));
  // Without a status the set is made from `undefined`, which gives an empty one.
  const checkedIn = new Set(status?.recentCheckins.map(({ businessDay }) => businessDay));
  // A missing status counts as not done, so until it arrives `disabled` alone decides whether the
  // button can be pressed.
  const isDone = status?.videoCompleted === true;
  // The order of the children matters. The reward tab comes first and the folder is drawn over it,
  // so the tab shows just where the folder's outline leaves the upper right corner free. The
  // heading, the days and the button follow on top of both.
  return (
    <View style={styles.panel}>
      <View
        style={[
          styles.rewardTab,
          { backgroundColor: colors.rewardTabSurface, borderColor: colors.rewardTabBorder },
        ]}
      />
      <CalendarSurface dark={colors.dark} />
      <CalendarHeading name={name} colors={colors} onTurn={(by) => setOffset(offset + by)} />
      <View style={styles.week}>
        {WEEKDAYS.map((weekday) => (
          <Text key={weekday} style={[styles.weekday, { color: colors.contentSecondary }]}>
            {t(`ticketYield.weekdays.${weekday}`)}
          </Text>
        ))}
      </View>
      {weeks.map((week) => (
        <View key={week[0]?.date} style={styles.week}>
          {week.map((day) => (
            <CalendarDayCell
              key={day.date}
              {...day}
              isToday={day.date === status?.businessDay}
              isCredited={credited.has(day.date)}
              isCheckedIn={checkedIn.has(day.date)}
              colors={colors}
            />
          ))}
        </View>
      ))}
      <TicketYieldButton
        label={t(isDone ? 'ticketYield.checkedIn' : 'ticketYield.checkIn')}
        colors={[colors.checkInFrom, colors.checkInTo]}
        foreground={colors.onCheckIn}
        foregroundShadow={colors.dark ? undefined : colors.onCheckInShadow}
        disabled={disabled || isDone}
        onPress={onCheckIn}
      />
    </View>
  );
}

interface CalendarHeadingProps {
  name: string;
  colors: TicketYieldPalette;
  onTurn: (by: -1 | 1) => void;
}

function CalendarHeading({ name, colors, onTurn }: CalendarHeadingProps) {
  const t = useT();
  const isChinese = useLanguage() === 'zh-Hans';
  // A name such as "2026-05" gives the year "2026" and the month "05", which the translation puts
  // in the order of its language. The empty defaults cover a name with a part missing.
  const [year = '', month = ''] = name.split('-');
  return (
    <View style={styles.heading}>
      <View style={styles.month}>
        <MonthArrow
          icon={ChevronLeft}
          label={t('ticketYield.previousMonth')}
          color={colors.heroForeground}
          onPress={() => onTurn(-1)}
        />
        <Text
          accessibilityLiveRegion="polite"
          numberOfLines={1}
          style={[styles.monthName, { color: colors.contentPrimary }]}
        >
          {t('ticketYield.calendarMonth', { year, month })}
        </Text>
        <MonthArrow
          icon={ChevronRight}
          label={t('ticketYield.nextMonth')}
          color={colors.heroForeground}
          onPress={() => onTurn(1)}
        />
      </View>
      <TicketYieldHeading
        text={t('ticketYield.rewardsTitle')}
        colors={[colors.contentPrimary, colors.headingAccent]}
        width={isChinese ? 105 : 118}
        size={isChinese ? 16 : 13}
      />
    </View>
  );
}

interface MonthArrowProps {
  icon: IconGlyph;
  label: string;
  color: string;
  onPress: () => void;
}

/**
 * The icon has no words, so `label` is what a screen reader says. The `hitSlop` lets touches count
 * up to 7 points outside the small arrow.
 */
function MonthArrow({ icon, label, color, onPress }: MonthArrowProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={7}
      onPress={onPress}
      className="active:opacity-80"
    >
      <Icon as={icon} size={20} color={color} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 6, paddingHorizontal: 10, paddingBottom: 16 },
  rewardTab: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: '54%',
    height: 65,
    borderRadius: 20,
    borderWidth: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
  heading: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
  },
  month: { minWidth: '42%', flexDirection: 'row', alignItems: 'center', gap: 2 },
  monthName: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  week: { flexDirection: 'row', gap: 4 },
  weekday: { flex: 1, fontSize: 11, lineHeight: 16, textAlign: 'center' },
});
