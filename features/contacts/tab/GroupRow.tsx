/*
 * Draws one group as a pressable row with its picture, its name and a second line for its size.
 * Texts and numbers are checked as they are read from the record, so a missing field leads to a
 * fallback.
 */
import '@/ui/i18n/messages/groupList';
import '@/ui/i18n/messages/messageSearch';
import { View } from 'react-native';
import { type ImRecord, isCount } from '@/im/requests/answers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';

interface GroupRowProps {
  group: ImRecord;
  isLive: boolean;
  onPress: () => void;
}

export function GroupRow({ group, isLive, onPress }: GroupRowProps) {
  const t = useT();
  // A remark comes before the name; `||` also passes over an empty one.
  const name = recordText(group, 'remark') || recordText(group, 'name');
  const count = isCount(group.memberCount) ? group.memberCount : 0;
  // A missing or invalid limit becomes 0, which means unlimited here. So 12 members without a
  // limit get the unlimited text, and with a limit of 200 the other text gets both numbers.
  const limit = isCount(group.memberLimit) ? group.memberLimit : 0;
  const size = t(limit === 0 ? 'social.groupMemberCountUnlimited' : 'social.groupMemberCount', {
    count,
    limit,
  });
  // An official group shows its label in place of the size.
  return (
    <Pressable
      className="min-h-[64px] flex-row items-center gap-[12px] px-[20px] py-[10px] active:opacity-70"
      onPress={onPress}
    >
      <ImAvatar
        kind="group"
        name={name}
        uri={recordText(group, 'portraitUri')}
        size={40}
        isLive={isLive}
      />
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1} className="font-medium">
          {name}
        </Text>
        <Text size="sm" numberOfLines={1} className="text-fg-muted">
          {group.official === true ? t('social.officialChannels') : size}
        </Text>
      </View>
    </Pressable>
  );
}
