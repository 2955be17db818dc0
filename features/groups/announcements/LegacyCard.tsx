import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { type CardAction, CardActions } from './CardActions';

interface LegacyCardProps {
  text: string;
  actions: readonly CardAction[];
}

/** The one text that a group had before it had a list of announcements. */
export function LegacyCard({ text, actions }: LegacyCardProps) {
  const t = useT();
  return (
    <View className="gap-[8px] rounded-[16px] bg-brand-action-surface p-[14px]">
      <Text size="xs" className="text-fg-muted">
        {t('social.groupAnnouncementLegacy')}
      </Text>
      <Text size="sm" selectable>
        {text}
      </Text>
      <CardActions actions={actions} />
    </View>
  );
}
