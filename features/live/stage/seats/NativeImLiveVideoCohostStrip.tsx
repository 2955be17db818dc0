/*
 * Draws a strip with the portraits of the cohosts who are online and a pill that counts the taken
 * places. When no cohost is online, a pill with a short text fills the place of the portraits.
 * Both pills call onOpen, and so does a portrait when the caller gave no onOpenUser. What counts
 * as taken depends on whether the room is split, so the number need not match the portraits shown.
 */
import '@/ui/i18n/messages/liveStage';
import AudioLines from 'lucide-react-native/icons/audio-lines';
import Users from 'lucide-react-native/icons/users';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { LiveAvatar } from '../LiveAvatar';
import type { LiveSeat } from '../liveSeat';
import { NativeImLiveSeatMic } from '../NativeImLiveSeatMic';
import { liveSeatMicState } from '../seatState';
import { countSeats, isSplitRoom, seatName } from './seatCounts';

interface NativeImLiveVideoCohostStripProps {
  seats: readonly LiveSeat[];
  seatLimit: number;
  live: boolean;
  /** The way to all seats. */
  onOpen: () => unknown;
  /**
   * Without it the portraits fall back on onOpen and lose their profile hint.
   */
  onOpenUser?: (userId: string) => unknown;
}

/** Who speaks in a room with pictures, as portraits: their pictures show on the stage. */
export function NativeImLiveVideoCohostStrip(props: NativeImLiveVideoCohostStripProps) {
  const { seats, seatLimit, live, onOpen, onOpenUser } = props;
  const t = useT();
  // The host has no portrait here, nor has a cohost who is offline. A cohost with isPresenter set
  // is kept.
  const cohosts = seats.filter(({ role, online }) => role === 'cohost' && online);
  const isSplit = isSplitRoom(seatLimit);
  // A split room counts everybody online, the host included; other rooms count just the cohosts.
  const online = isSplit ? countSeats(seats).online : cohosts.length;
  // Outside split rooms the host's seat comes off the limit, to match a count without the host: a
  // limit of 9 with 3 cohosts online reads 3/8. The lower bound keeps a limit of 0 from showing
  // -1.
  const limit = isSplit ? seatLimit : Math.max(0, seatLimit - 1);
  return (
    <View style={styles.strip}>
      {cohosts.length > 0 ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.cohosts}
        >
          {cohosts.map((seat) => (
            <Cohost
              key={seat.userId}
              seat={seat}
              live={live}
              onPress={() => (onOpenUser ? onOpenUser(seat.userId) : onOpen())}
              opensProfile={onOpenUser !== undefined}
            />
          ))}
        </ScrollView>
      ) : (
        <View style={styles.grow}>
          <Pill icon={AudioLines} text={t('social.liveVideoNoGuests')} onPress={onOpen} />
        </View>
      )}
      <Pill
        icon={Users}
        text={`${online}/${limit}`}
        label={t('social.liveSeatsOnline', { online, limit })}
        onPress={onOpen}
      />
    </View>
  );
}

interface CohostProps {
  seat: LiveSeat;
  live: boolean;
  /**
   * Affects only the accessibility hint; the parent has already chosen what onPress does.
   */
  opensProfile: boolean;
  onPress: () => unknown;
}

/**
 * The microphone state drives the look: while the person speaks, both the border and the badge
 * take the accent colour. Without a state there is no badge at all.
 */
function Cohost({ seat, live, opensProfile, onPress }: CohostProps) {
  const t = useT();
  const brand = useBrandTokens();
  const name = seatName(seat);
  const mic = liveSeatMicState(seat, live);
  const isSpeaking = mic === 'social.liveSpeakingRole';
  // Missing parts are dropped before joining, so a seat without a microphone state reads as name
  // and role with no separator left at the end.
  const label = [name, t('social.liveCohostRole'), mic && t(mic)].filter(Boolean).join(' · ');
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityHint={opensProfile ? t('social.liveViewProfile', { name }) : undefined}
      onPress={() => onPress()}
      style={styles.cohost}
    >
      <View
        style={[
          styles.portrait,
          { borderColor: isSpeaking ? brand.safetyAccent : brand.sheetBorder },
        ]}
      >
        <LiveAvatar userId={seat.userId} name={name} profile={seat.profile} size={31} />
      </View>
      {mic ? (
        <View
          style={[
            styles.mic,
            { backgroundColor: isSpeaking ? brand.safetyAccent : brand.cancelSurface },
          ]}
        >
          <NativeImLiveSeatMic
            state={mic}
            size={9}
            color={isSpeaking ? brand.onGradient : brand.textSecondary}
          />
        </View>
      ) : null}
      <Text
        numberOfLines={1}
        className="w-[42px] text-center text-[9px] leading-[12px]"
        style={{ backgroundColor: rgbaFromHex(brand.cancelSurface, 0.96) }}
      >
        {name}
      </Text>
    </Pressable>
  );
}

interface PillProps {
  icon: IconGlyph;
  text: string;
  /**
   * Spoken instead of a text that says little by itself, such as 3/8.
   */
  label?: string;
  onPress: () => unknown;
}

/**
 * The text may shrink and is held to one line, so a long translation is cut off instead of
 * widening the pill beyond its parent.
 */
function Pill({ icon, text, label, onPress }: PillProps) {
  const { cancelSurface, sheetBorder } = useBrandTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={() => onPress()}
      style={[
        styles.pill,
        { backgroundColor: rgbaFromHex(cancelSurface, 0.96), borderColor: sheetBorder },
      ]}
    >
      <Icon as={icon} size={14} />
      <Text size="xs" numberOfLines={1} style={{ flexShrink: 1, fontVariant: ['tabular-nums'] }}>
        {text}
      </Text>
    </Pressable>
  );
}

/**
 * Several sizes depend on each other. A portrait of 35 less its border of 1.5 on both sides leaves
 * 32 for the avatar of 31. The column of 42 equals the width of the name below it, and it lets the
 * badge at its right edge stand out 3.5 past the centred portrait. The round shapes use half their
 * height as radius, so a new size needs a new radius.
 */
const styles = StyleSheet.create({
  strip: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flex: 1, alignItems: 'flex-start' },
  cohosts: { gap: 9, alignItems: 'center' },
  cohost: { width: 42, alignItems: 'center' },
  portrait: {
    width: 35,
    height: 35,
    borderRadius: 17.5,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mic: {
    position: 'absolute',
    right: 0,
    top: 23,
    width: 14,
    height: 14,
    borderRadius: 7,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pill: {
    maxWidth: '100%',
    height: 34,
    borderRadius: 17,
    borderWidth: StyleSheet.hairlineWidth,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 11,
  },
});
