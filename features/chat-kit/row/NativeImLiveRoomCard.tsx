/*
 * Draws the card of a shared live room: its mode, its name, who may join and a footer that invites
 * a press. The card has no handler of its own; the bubble around it takes the press and opens the
 * room.
 */
import '@/ui/i18n/messages/messageCards';
import Radio from 'lucide-react-native/icons/radio';
import Video from 'lucide-react-native/icons/video';
import { View } from 'react-native';
import type { LiveRoomCard } from '@/im/model/cards/liveRoomCard';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { CardFooter } from './CardFooter';

/**
 * Indexed directly by the card's visibility, so a new kind of visibility needs an entry here.
 */
const AUDIENCES = {
  friends: 'social.liveShareFriendsOnly',
  group: 'social.liveShareGroupOnly',
  public: 'social.liveSharePublic',
} as const;

export function NativeImLiveRoomCard({ card }: { card: LiveRoomCard }) {
  const { mode, name, visibility } = card;
  const t = useT();
  const { cancelText } = useBrandTokens();
  // Every mode but 'audio' is shown as video, in both the icon and the words. The name below is
  // cut after two lines.
  const isAudio = mode === 'audio';
  return (
    <View className="w-[208px] max-w-full gap-[6px]">
      <View className="flex-row items-center gap-[6px]">
        <Icon as={isAudio ? Radio : Video} size={16} color={cancelText} />
        <Text size="sm" style={{ color: cancelText }}>
          {t(isAudio ? 'social.liveAudioMode' : 'social.liveVideoMode')}
        </Text>
      </View>
      <Text bold numberOfLines={2}>
        {name}
      </Text>
      <Text size="sm" className="text-fg-secondary">
        {t(AUDIENCES[visibility])}
      </Text>
      <CardFooter text={t('social.liveRoomCardJoin')} color={cancelText} />
    </View>
  );
}
