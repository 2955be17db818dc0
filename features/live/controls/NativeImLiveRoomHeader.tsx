/*
 * Draws the top of a room's screen: the way back, the name, a participant counter and the button
 * for the tools, with a second line for status and kind. In the immersive form it is lower and
 * see-through, and drops both the avatars and the second line. It holds no state, and presses go
 * to the caller's handlers.
 */
import '@/ui/i18n/messages/liveCreation';
import '@/ui/i18n/messages/communityChannels';
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveDirectory';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Users from 'lucide-react-native/icons/users';
import { StyleSheet, View } from 'react-native';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { personName } from '@/im/model/personName';
import { type Translate, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { LiveAvatar } from '../stage/LiveAvatar';
import type { LiveRoomStatus, LiveSeat } from '../stage/liveSeat';
import { NativeImLiveRoomStatus } from './NativeImLiveRoomStatus';

interface NativeImLiveRoomHeaderProps {
  room: ImLiveRoomAccess;
  /**
   * Becomes padding inside the coloured view, so the background fills this space too.
   */
  topInset: number;
  status: LiveRoomStatus;
  streamPaused: boolean;
  /**
   * Undefined means not known: it shows as "—" and has its own spoken text. Zero is a real count
   * and shows as 0.
   */
  participantCount?: number;
  seats: readonly LiveSeat[];
  onBack: () => unknown;
  onMore: () => unknown;
  /**
   * Without it the counter can't be pressed and is announced as text, not as a button.
   */
  onOpenParticipants?: () => unknown;
  /** Slim, over pictures. */
  immersive?: boolean;
}

/** The way back, the room's name, who is there, and its tools. */
export function NativeImLiveRoomHeader(props: NativeImLiveRoomHeaderProps) {
  const { room, status, streamPaused, immersive = false } = props;
  const t = useT();
  const { pageBg, cancelSurface } = useBrandTokens();
  // At 0.72 the picture below still shows through; the normal header takes the theme's surface
  // colour.
  const backgroundColor = immersive ? rgbaFromHex(pageBg, 0.72) : cancelSurface;
  return (
    <View style={{ paddingTop: props.topInset, backgroundColor }}>
      <View style={[styles.bar, { minHeight: immersive ? 44 : 54 }]}>
        <HeaderButton
          icon={ChevronLeft}
          label={t('common.back')}
          filled={immersive}
          onPress={props.onBack}
        />
        <Text accessibilityRole="header" bold numberOfLines={1} className="min-w-0 flex-1">
          {room.name}
        </Text>
        <Participants {...props} showsAvatars={!immersive} />
        <HeaderButton
          icon={Ellipsis}
          label={t('social.liveRoomTools')}
          filled={immersive}
          onPress={props.onMore}
        />
      </View>
      {immersive ? null : (
        <View style={styles.meta}>
          <NativeImLiveRoomStatus room={room} status={status} streamPaused={streamPaused} />
          <Text size="xs" numberOfLines={1} className="min-w-0 flex-1 text-fg-muted">
            {roomKind(t, room)}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * Takes the header's props by spreading, so the counter reads the same seats and count as its
 * parent.
 */
interface ParticipantsProps extends NativeImLiveRoomHeaderProps {
  showsAvatars: boolean;
}

function Participants({
  seats,
  participantCount,
  onOpenParticipants,
  showsAvatars,
}: ParticipantsProps) {
  const t = useT();
  const { actionSurface } = useBrandTokens();
  // Filters before it cuts, so somebody offline takes no place: with the first of five seats
  // offline, the second to fourth are shown. An empty list, as in the immersive form, brings the
  // general icon instead.
  const shown = showsAvatars ? seats.filter(({ online }) => online).slice(0, 3) : [];
  // The row's gap of 5 and the margin of -7 leave a net overlap of 2, so three avatars of 20 take
  // 20 + 18 + 18 = 56.
  return (
    <Pressable
      disabled={!onOpenParticipants}
      accessibilityRole={onOpenParticipants ? 'button' : 'text'}
      accessibilityLabel={
        participantCount === undefined
          ? t('social.liveParticipantUnknown')
          : t('social.liveParticipantCount', { count: participantCount })
      }
      hitSlop={6}
      onPress={() => onOpenParticipants?.()}
      style={[styles.participants, { backgroundColor: actionSurface }]}
    >
      {shown.map(({ userId, profile }, index) => (
        <View key={userId} style={{ marginLeft: index > 0 ? -7 : 0 }}>
          <LiveAvatar
            userId={userId}
            name={personName(profile)}
            profile={profile}
            size={20}
            borderRadius={10}
          />
        </View>
      ))}
      {shown.length === 0 ? <Icon as={Users} size={15} /> : null}
      <Text size="xs" style={{ fontVariant: ['tabular-nums'] }}>
        {participantCount ?? '—'}
      </Text>
    </Pressable>
  );
}

interface HeaderButtonProps {
  icon: IconGlyph;
  label: string;
  /**
   * Gives the button a background of its own, used where the header is see-through.
   */
  filled: boolean;
  onPress: () => unknown;
}

/**
 * The visible square is 40, and the hit slop of 4 on each side makes it 48 to the touch.
 */
function HeaderButton({ icon, label, filled, onPress }: HeaderButtonProps) {
  const { actionSurface } = useBrandTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={4}
      onPress={() => onPress()}
      style={[styles.button, filled && { backgroundColor: actionSurface }]}
    >
      <Icon as={icon} size={22} />
    </Pressable>
  );
}

function roomKind(t: Translate, { id, type, sourceGroupName }: ImLiveRoomAccess): string {
  // Tested before the type, so an id with this prefix gets the voice label whatever its type says.
  if (id.startsWith('cl')) return t('community.kind.voice');
  if (type === 'official') return t('social.liveOfficial');
  // What is left counts as a group. The || makes an empty group name fall back to the general
  // label, just as a missing one does.
  return type === 'personal' ? t('social.livePersonal') : sourceGroupName || t('social.liveGroup');
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 8 },
  meta: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingBottom: 8,
  },
  participants: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: 16,
    paddingHorizontal: 9,
  },
  button: {
    width: 40,
    height: 40,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
