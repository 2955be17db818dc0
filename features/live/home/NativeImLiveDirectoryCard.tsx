/*
 * Shows one live room as a pressable card, either a tile or a compact row. describeCard turns the
 * room and the known facts about it into texts, the card lays these out, and CardPicture chooses
 * between the cover and an avatar. A press hands the room's id to onOpen. The card is memoized, so
 * a parent that draws again with the same props doesn't draw it again.
 */
import '@/ui/i18n/messages/groupBanners';
import '@/ui/i18n/messages/liveCategories';
import '@/ui/i18n/messages/liveDirectory';
import '@/ui/i18n/messages/messageCards';
import '@/ui/i18n/messages/messagingHome';
import { Image } from 'expo-image';
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import { isOnAir } from '@/im/model/liveRoom';
import type { ImRecord } from '@/im/requests/answers';
import { mayLoadUnasked } from '@/im/transport/media/mayLoadUnasked';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';
import { type CardFacts, describeCard } from './describeCard';

interface NativeImLiveDirectoryCardProps extends CardFacts {
  /** A row instead of a tile. */
  compact?: boolean;
  onOpen: (roomId: string) => void;
}

/** A live room, with who is in it. */
export const NativeImLiveDirectoryCard = memo(function NativeImLiveDirectoryCard(
  props: NativeImLiveDirectoryCardProps,
) {
  const { room, compact = false, onOpen } = props;
  const t = useT();
  const { accentHighlight, safetyAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  // Gets the whole props, as the facts about group, profile, counts and category lie beside the
  // room. An empty audience leaves out its line, while the other texts keep theirs.
  const { subtitle, meta, status, audience, action, label } = describeCard(props, t);
  // Used for both the action's text and its arrow, so that the two stay alike.
  const actionColor = room.canHost ? accentHighlight : secondary;
  const title = (
    <View className="flex-row items-center gap-[4px]">
      <Text numberOfLines={1} className="shrink font-semibold">
        {room.name}
      </Text>
      {room.type === 'official' ? <Icon as={BadgeCheck} size={14} color={accentHighlight} /> : null}
    </View>
  );
  // The label stands for the whole card: a screen reader says it instead of reading the texts
  // inside one by one. What a listener should learn has to be in the label, too.
  return (
    <Pressable
      accessibilityLabel={label}
      className={
        compact
          ? 'mx-[16px] mb-[8px] flex-row items-center gap-[12px] rounded-[14px] bg-brand-action-surface p-[12px] active:opacity-70'
          : 'mr-[10px] w-[172px] gap-[8px] rounded-[14px] bg-brand-action-surface p-[10px] active:opacity-70'
      }
      onPress={() => onOpen(room.id)}
    >
      <CardPicture {...props} compact={compact} />
      <View className={compact ? 'min-w-0 flex-1' : undefined}>
        {title}
        <Text numberOfLines={1} size="sm" className="text-fg-secondary">
          {subtitle}
        </Text>
        <Text numberOfLines={1} className="text-fg-muted" style={styles.detail}>
          {meta}
        </Text>
        {audience ? (
          <Text numberOfLines={1} className="text-fg-muted" style={styles.detail}>
            {audience}
          </Text>
        ) : null}
      </View>
      <View className={compact ? 'items-end gap-[6px]' : 'flex-row justify-between'}>
        <Text style={[styles.detail, { color: isOnAir(room) ? safetyAccent : secondary }]}>
          {status}
        </Text>
        <View className="flex-row items-center">
          <Text size="sm" style={{ color: actionColor }}>
            {action}
          </Text>
          <Icon as={ChevronRight} size={14} color={actionColor} />
        </View>
      </View>
    </Pressable>
  );
});

interface CardPictureProps {
  room: ImLiveDirectoryRoom;
  group: ImRecord | undefined;
  profile: ImRecord | undefined;
  /**
   * Required here, though optional on the card. The card therefore passes its own defaulted value
   * after spreading its props, which could otherwise bring undefined.
   */
  compact: boolean;
}

/** The room's cover, or whose room it is. */
function CardPicture({ room, group, profile, compact }: CardPictureProps) {
  // Holds the address that failed instead of a mere flag, because a list may reuse a mounted card
  // for another room. If cover A fails, the avatar takes its place; when cover B arrives, it
  // differs from brokenUri and gets its own try.
  const [brokenUri, setBrokenUri] = useState('');
  const { coverUri } = room;
  // Stands before the branch because hooks must run on every render, even on one that ends with
  // the avatar.
  const address = useLoadableAddress(coverUri);
  // The room's own coverUri is what gets checked and remembered, while the image loads the address
  // made from it. An address that mayLoadUnasked refuses leads to the avatar without any attempt
  // to load it.
  if (coverUri !== brokenUri && mayLoadUnasked(coverUri)) {
    return (
      <Image
        source={address}
        contentFit="cover"
        style={compact ? styles.smallCover : styles.cover}
        onError={() => setBrokenUri(coverUri)}
      />
    );
  }
  // A group room takes its portrait from the group's record, and a room of another type from the
  // profile. Only the latter passes on an address as a fallback. Either record may be undefined
  // while it isn't known.
  const isGroup = room.type === 'group';
  return (
    <ImAvatar
      kind={isGroup ? 'group' : 'user'}
      uri={recordText(isGroup ? group : profile, 'portraitUri')}
      name={room.name}
      fallbackAddress={isGroup ? undefined : recordText(profile, 'address')}
      size={compact ? 48 : 52}
      isLive={isOnAir(room)}
    />
  );
}

/**
 * The cover of a tile follows the tile's width: 172 less 10 of padding on both sides leaves 152,
 * which at 16 to 9 gives a height of 85.5. The small cover has a fixed size, since its row
 * stretches with the screen.
 */
const styles = StyleSheet.create({
  smallCover: { width: 64, height: 48, borderRadius: 10 },
  cover: { width: '100%', aspectRatio: 16 / 9, borderRadius: 10 },
  detail: { fontSize: 11, lineHeight: 16 },
});
