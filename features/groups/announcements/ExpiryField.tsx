/*
 * Lets the user set when an announcement expires, by a preset button or by typing. The text is
 * held by the parent: both ways end in `onChange`, and a preset replaces whatever was typed. Typed
 * text is passed up as it is, and `checkAnnouncement` parses it on saving.
 */
import { View } from 'react-native';
import { clock } from '@/platform/clock/clock';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Input, InputField } from '@/ui/toolkit/Input';
import { formatLocalDateTime } from '../../messaging-kit/localDateTime';

interface ExpiryFieldProps {
  /** As local date and time; empty for never. */
  value: string;
  disabled: boolean;
  onChange: (value: string) => void;
}

/**
 * Days from now; 0 stands for no expiry and has a label of its own.
 */
const PRESET_DAYS = [0, 1, 7, 30];
const DAY_MS = 86_400_000;

export function ExpiryField({ value, disabled, onChange }: ExpiryFieldProps) {
  const t = useT();
  // For 7, adds 604,800,000 ms to the clock's time and writes it as local text that can be edited
  // further; 0 gives the empty string that means never.
  const choose = (days: number) =>
    onChange(days === 0 ? '' : formatLocalDateTime(new Date(clock.now() + days * DAY_MS)));
  return (
    <View className="gap-[8px]">
      <Text size="sm" className="text-fg-secondary">
        {t('social.groupAnnouncementExpiry')}
      </Text>
      <View className="flex-row flex-wrap gap-[8px]">
        {PRESET_DAYS.map((count) => (
          <AppButton
            key={count}
            text={t(
              count === 0 ? 'social.groupAnnouncementNever' : 'social.groupAnnouncementDays',
              { count },
            )}
            variant="outline"
            size="sm"
            disabled={disabled}
            onPress={() => choose(count)}
          />
        ))}
      </View>
      <Input>
        <InputField
          value={value}
          editable={!disabled}
          placeholder="YYYY-MM-DD HH:mm"
          accessibilityLabel={t('social.groupAnnouncementExpiry')}
          onChangeText={onChange}
        />
      </Input>
      <Text size="xs" className="text-fg-muted">
        {t('social.groupAnnouncementExpiryHint')}
      </Text>
    </View>
  );
}
