/*
 * Edits the daily time in which a group is muted. The two fields hold raw text, which each draw
 * parses into minutes of the day; the summary, the validity and the save button follow from these.
 * Turning the schedule off dims the fields but keeps their text, and saving is then possible
 * whatever they hold. On save the minutes go to onSave, and true from it closes the sheet.
 */
import '@/ui/i18n/messages/groupRules';
import '@/ui/i18n/messages/groupTextSheet';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ImGroupMuteSchedule } from '@/im/requests/groups/groupSettings';
import { formatGroupMuteTime } from '@/im/session/groups/muteSchedule';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Input, InputField } from '@/ui/toolkit/Input';
import { ImSettingsToggle } from '../../../messaging-kit/ImSettingsToggle';
import { useSheetRoom } from '../useSheetRoom';
import { parseMuteTime } from './muteTimes';

interface NativeImGroupMuteScheduleSheetProps {
  schedule: ImGroupMuteSchedule | undefined;
  busy: boolean;
  disabled: boolean;
  error: string | null;
  onClose: () => void;
  /** True closes the sheet. */
  onSave: (schedule: ImGroupMuteSchedule) => Promise<boolean>;
}

/**
 * Minutes of the day: 1320 / 60 is 22:00 and 480 / 60 is 8:00, a span over midnight.
 */
const USUAL_START = 1320;
const USUAL_END = 480;
const MIN_HEIGHT = 220;

/** When members can't write, each day. Open for as long as it is drawn. */
export function NativeImGroupMuteScheduleSheet(props: NativeImGroupMuteScheduleSheetProps) {
  const { schedule, busy, disabled, error, onClose, onSave } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // Stored times fill the fields only if the schedule is on; one that is off or absent starts from
  // the usual times.
  const times = schedule?.enabled ? schedule : { startMinute: USUAL_START, endMinute: USUAL_END };
  // With no schedule yet the switch starts on, as the fallback applies only to a missing one; a
  // disabled schedule keeps its false.
  const [enabled, setEnabled] = useState(schedule?.enabled ?? true);
  const [start, setStart] = useState(() => formatGroupMuteTime(times.startMinute));
  const [end, setEnd] = useState(() => formatGroupMuteTime(times.endMinute));
  const startMinute = parseMuteTime(start);
  const endMinute = parseMuteTime(end);
  // Equal times are refused, since they mark no span. An end before the start is fine: 22:00 and
  // 8:00 give 1320 and 480, which runs into the next day.
  const isValid = startMinute !== null && endMinute !== null && startMinute !== endMinute;
  const isOff = busy || disabled;

  const save = async () => {
    // The fallbacks matter only with the schedule off, when a field may hold no time; with it on,
    // the save button needs both parsed.
    const next = {
      enabled,
      startMinute: startMinute ?? USUAL_START,
      endMinute: endMinute ?? USUAL_END,
    };
    if (await onSave(next)) onClose();
  };
  const describe = () => {
    // The order counts: a disabled schedule gets its own hint even if the texts are no times, and
    // past the second check both minutes are numbers.
    if (!enabled) return t('social.groupMuteScheduleDisableHint');
    if (!isValid) return t('social.groupMuteScheduleInvalid');
    const time = formatGroupMuteTime(endMinute);
    return t('social.groupMuteScheduleSummary', {
      start: formatGroupMuteTime(startMinute),
      end: endMinute < startMinute ? `${t('social.groupMuteScheduleNextDay')} ${time}` : time,
    });
  };
  // However little room is left, the limit doesn't fall below 220; above that, the room decides.
  const maxHeight = Math.max(MIN_HEIGHT, useSheetRoom());
  const field = { disabled: isOff || !enabled, dimmed: !enabled };
  return (
    <SheetShell isOpen onClose={onClose} contentStyle={{ maxHeight }}>
      <SheetHeader title={t('social.groupMuteSchedule')} onClose={onClose} noBorder />
      <View className="gap-[12px] px-[16px] pb-[8px]">
        <ImSettingsToggle
          label={t('social.groupMuteScheduleDaily')}
          value={enabled}
          disabled={isOff}
          last
          onValueChange={setEnabled}
        />
        <Text size="sm" className="text-fg-muted">
          {t('social.groupMuteScheduleHint')}
        </Text>
        <View className="flex-row gap-[12px]">
          <TimeField
            {...field}
            label={t('social.groupMuteScheduleStart')}
            value={start}
            onChange={setStart}
          />
          <TimeField
            {...field}
            label={t('social.groupMuteScheduleEnd')}
            value={end}
            onChange={setEnd}
          />
        </View>
        <Text size="sm" className="text-fg-secondary">
          {describe()}
        </Text>
        {error ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {error}
          </Text>
        ) : null}
        <AppButton
          text={t(busy ? 'social.groupSaving' : 'common.save')}
          disabled={isOff || (enabled && !isValid)}
          onPress={() => void save()}
        />
      </View>
    </SheetShell>
  );
}

interface TimeFieldProps {
  label: string;
  value: string;
  disabled: boolean;
  dimmed: boolean;
  onChange: (value: string) => void;
}

/**
 * Passes the text on as typed; the parent judges it. Five characters are enough for the longest
 * time, such as 23:59.
 */
function TimeField({ label, value, disabled, dimmed, onChange }: TimeFieldProps) {
  return (
    <View className="min-w-0 flex-1 gap-[6px]" style={{ opacity: dimmed ? 0.5 : 1 }}>
      <Text size="sm" className="text-fg-secondary">
        {label}
      </Text>
      <Input>
        <InputField
          value={value}
          accessibilityLabel={label}
          placeholder="HH:MM"
          maxLength={5}
          autoCorrect={false}
          selectTextOnFocus
          editable={!disabled}
          style={styles.time}
          onChangeText={onChange}
        />
      </Input>
    </View>
  );
}

const styles = StyleSheet.create({ time: { fontSize: 15 } });
