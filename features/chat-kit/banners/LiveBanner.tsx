/*
 * Draws one pressable line with a coloured dot, the live badge, the room's name and the words for
 * entering, and opens the page of that room on a press. Name and id are read from the room's
 * record as text, and the measures are shared with the plain banner.
 */
import '@/ui/i18n/messages/groupBanners';
import '@/ui/i18n/messages/messagingKit';
import { router } from 'expo-router';
import { View } from 'react-native';
import type { ImRecord } from '@/im/requests/answers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { recordText } from '../../messaging-kit/recordText';
import { bannerStyles } from './Banner';

/** Leads to the room in which somebody of the group is on air. */
export function LiveBanner({ room }: { room: ImRecord }) {
  const t = useT();
  const { errorAccent, cancelText } = useBrandTokens();
  const name = recordText(room, 'name');
  const enter = t('social.liveEnter');
  const roomId = recordText(room, 'id');
  // The whole line is one button, so name and invitation are joined into one label: for a room
  // named "Jazz" it begins with "Jazz · ".
  return (
    <Pressable
      accessibilityLabel={`${name} · ${enter}`}
      className="flex-row items-center gap-[8px] bg-brand-cancel-surface px-[16px] active:opacity-70"
      style={bannerStyles.line}
      onPress={() => router.push({ pathname: '/im/live/[roomId]', params: { roomId } })}
    >
      <View className="h-[8px] w-[8px] rounded-full" style={{ backgroundColor: errorAccent }} />
      <Text bold className="shrink-0" style={[bannerStyles.small, { color: errorAccent }]}>
        {t('social.avatarLiveBadge')}
      </Text>
      <Text numberOfLines={1} className="min-w-0 flex-1" style={bannerStyles.text}>
        {name}
      </Text>
      <Text bold className="shrink-0" style={[bannerStyles.small, { color: cancelText }]}>
        {enter}
      </Text>
    </Pressable>
  );
}
