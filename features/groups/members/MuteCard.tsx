/*
 * Shows a mute as a card with up to three lines: its total length, the time left and the end. The
 * values come ready from the status, so the card has no clock of its own and changes when its
 * parent draws it again.
 */
import { View } from 'react-native';
import type { GroupMemberMuteStatus } from '@/im/model/groups/memberPermissions';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { formatDuration } from './formatDuration';

/** How long somebody may not write. */
export function MuteCard({ status }: { status: GroupMemberMuteStatus }) {
  const t = useT();
  const language = useLanguage();
  const { warningText } = useBrandTokens();
  // Each may be null by itself. An unknown total gets a text that says so, while an unknown rest
  // or end leaves its line out. The tests are for null, so 0 remaining minutes would still be
  // drawn. The end is written in the app's language.
  const { totalMinutes, remainingMinutes, until } = status;
  return (
    <View className="mx-[16px] my-[6px] gap-[4px] rounded-[14px] bg-brand-action-surface p-[14px]">
      <Text bold style={{ color: warningText }}>
        {t('social.groupMuted')}
      </Text>
      <Text size="sm" className="text-fg-secondary">
        {totalMinutes === null
          ? t('social.groupMuteTotalUnknown')
          : t('social.groupMuteTotal', { duration: formatDuration(totalMinutes, t) })}
      </Text>
      {remainingMinutes === null ? null : (
        <Text size="sm" className="text-fg-secondary">
          {t('social.groupMuteRemaining', { duration: formatDuration(remainingMinutes, t) })}
        </Text>
      )}
      {until === null ? null : (
        <Text size="sm" className="text-fg-secondary">
          {t('social.groupMuteEndsAt', { time: new Date(until).toLocaleString(language) })}
        </Text>
      )}
    </View>
  );
}
