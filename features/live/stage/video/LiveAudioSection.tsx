/*
 * Lists stage members as a titled section: a heading with their number, then seats that wrap into
 * equal columns. The section works out the column width and passes its other input on unchanged to
 * each seat. A seat derives its name, microphone state, colours and spoken label from the member
 * and that input. An empty list draws nothing, heading included.
 */
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { LiveAvatar } from '../LiveAvatar';
import { NativeImLiveSeatMic } from '../NativeImLiveSeatMic';
import { NativeImLiveSelfSeatTag } from '../NativeImLiveSelfSeatTag';
import { liveSeatMicState } from '../seatState';
import { useLiveSelfSeatAccent } from '../useLiveSelfSeatAccent';
import type { StageMember } from './arrangeVideoStage';
import { joinStageLabel, stageName } from './stageNames';

interface AudioSeatInput {
  /**
   * Compared with each member's id; while it is undefined no seat is marked as the viewer's own.
   */
  localUserId?: string;
  hostName?: string;
  /** Under the host's name. */
  hostAudioHint?: string;
  live: boolean;
  /** Beside the pictures, where there is little room. */
  isRail: boolean;
  /**
   * Without it the seats are disabled and serve as plain display.
   */
  onOpenUser?: (userId: string) => unknown;
}

interface LiveAudioSectionProps extends AudioSeatInput {
  /**
   * Chooses the colour as well as the words: only the presenters' heading is accented.
   */
  title: 'social.liveStagePresenters' | 'social.liveStageGuests';
  members: readonly StageMember[];
  columns: number;
}

/** Those on stage without a picture. */
export function LiveAudioSection({ title, members, columns, ...input }: LiveAudioSectionProps) {
  const t = useT();
  const { accentHighlight, cancelSurface } = useBrandTokens();
  // Stands below the hooks, which must run on every render, and above the width, which would
  // otherwise divide by zero.
  if (members.length === 0) return null;
  const color = title === 'social.liveStagePresenters' ? accentHighlight : undefined;
  // Members share the full width when they are fewer than the columns: 2 members in 3 columns get
  // 50% each, while 5 members get a third each and wrap into a second row. Columns must be at
  // least 1.
  const width = `${100 / Math.min(columns, members.length)}%` as const;
  return (
    <View>
      <View style={styles.header}>
        <Text
          accessibilityRole="header"
          size="xs"
          bold
          className="shrink"
          style={color && { color }}
        >
          {t(title)}
        </Text>
        <View style={[styles.count, { backgroundColor: cancelSurface }]}>
          <Text size="2xs">{members.length}</Text>
        </View>
      </View>
      <View style={styles.seats}>
        {members.map((member) => (
          <View key={member.userId} style={{ width, padding: 2 }}>
            <LiveAudioSeat member={member} {...input} />
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * One pressable seat with avatar, name and microphone. The rail changes only sizes and the wording
 * of the hint, not the colours or what a press does.
 */
function LiveAudioSeat({ member, ...input }: AudioSeatInput & { member: StageMember }) {
  const { isRail, onOpenUser } = input;
  const { userId, isHost, isPresenter, seat } = member;
  const t = useT();
  const brand = useBrandTokens();
  const own = useLiveSelfSeatAccent();
  const isOwn = userId === input.localUserId;
  const mic = liveSeatMicState(seat, input.live);
  const isSpeaking = mic === 'social.liveSpeakingRole';
  const name = stageName(t, member, input.hostName);
  // Only the host can have a hint. On the rail its visible text is replaced by the short
  // voice-only message, but the spoken label still carries the full hint.
  const hint = isHost ? input.hostAudioHint : undefined;
  const roleBorder = isPresenter ? rgbaFromHex(brand.primaryBorder, 0.65) : brand.sheetBorder;
  // The order sets the priority: own seat, then speaking, then role. The viewer's own border
  // therefore stays the same while they speak, and only the microphone icon changes colour.
  const border = isOwn ? own : isSpeaking ? brand.safetyAccent : roleBorder;
  return (
    <Pressable
      disabled={!onOpenUser}
      accessibilityLabel={joinStageLabel(t, [name], { isOwn, mic }, hint)}
      onPress={() => onOpenUser?.(userId)}
      style={[
        styles.seat,
        {
          backgroundColor: isPresenter
            ? rgbaFromHex(brand.primaryBorder, 0.15)
            : brand.cancelSurface,
          borderColor: border,
          borderWidth: isOwn ? 1.5 : StyleSheet.hairlineWidth,
        },
      ]}
    >
      <View>
        <LiveAvatar userId={userId} name={name} profile={seat?.profile} size={isRail ? 20 : 24} />
        {isOwn ? (
          <View style={styles.ownTag}>
            <NativeImLiveSelfSeatTag compact />
          </View>
        ) : null}
      </View>
      <View style={styles.words}>
        <Text size="xs" bold numberOfLines={1}>
          {name}
        </Text>
        {hint ? (
          <Text size="2xs" numberOfLines={1} className="text-fg-secondary">
            {isRail ? t('social.liveStageVoiceOnly') : hint}
          </Text>
        ) : null}
      </View>
      {mic ? (
        <NativeImLiveSeatMic
          state={mic}
          size={isRail ? 12 : 14}
          color={isSpeaking ? brand.safetyAccent : brand.textSecondary}
        />
      ) : null}
    </Pressable>
  );
}

/**
 * The words take the width left between avatar and microphone, so a long name is cut there and
 * does not push the icon out. The own tag hangs 4 over the lower left corner of the avatar.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 4,
    paddingTop: 6,
  },
  count: { borderRadius: 8, paddingHorizontal: 6 },
  seats: { flexDirection: 'row', flexWrap: 'wrap' },
  seat: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: 10,
    paddingHorizontal: 5,
    paddingVertical: 3,
  },
  ownTag: { position: 'absolute', left: -4, bottom: -4 },
  words: { flex: 1, minWidth: 0 },
});
