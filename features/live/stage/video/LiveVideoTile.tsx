/*
 * Places one participant's picture in a given frame and lays an outline, role badge, expand button
 * and caption over it. The picture comes from the caller's renderCamera, unless this participant
 * is the one being viewed elsewhere, when a text takes its place. A single tile fills its frame
 * and drops these extras, except for the outline in one case. Outline and caption ask the same
 * helper for the microphone state, so they agree on who is speaking.
 */
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { RenderLiveCamera } from '../../room/liveRoomPresentation';
import { NativeImLiveSeatMic } from '../NativeImLiveSeatMic';
import { NativeImLiveSelfSeatTag } from '../NativeImLiveSelfSeatTag';
import { NativeImLiveVideoRoleBadge } from '../NativeImLiveVideoRoleBadge';
import { liveSeatMicState } from '../seatState';
import { useLiveSelfSeatAccent } from '../useLiveSelfSeatAccent';
import { TILE_INSET, type VideoFrame } from '../videoFrames';
import { NativeImLiveVideoExpandButton } from '../viewer/NativeImLiveVideoExpandButton';
import type { StageMember } from './arrangeVideoStage';
import { joinStageLabel, stageName } from './stageNames';

export interface StageTileInput {
  readonly localUserId?: string;
  readonly hostName?: string;
  readonly live: boolean;
  /**
   * Used here only to keep the outline off a single tile.
   */
  readonly pip: boolean;
  readonly single: boolean;
  /**
   * The participant with this id gets a notice in place of the picture, and renderCamera is not
   * called for them.
   */
  readonly viewedUserId?: string;
  readonly captionInset: number;
  readonly onOpenUser?: (userId: string) => unknown;
  readonly onViewVideo: (userId: string) => void;
  readonly renderCamera: RenderLiveCamera;
}

interface LiveVideoTileProps extends StageTileInput {
  member: StageMember;
  frame: VideoFrame;
}

/** One participant's picture with its outline, role and name. */
export function LiveVideoTile(props: LiveVideoTileProps) {
  const { member, frame, single, live, captionInset } = props;
  const { userId, isPresenter, seat } = member;
  const t = useT();
  const brand = useBrandTokens();
  // Half of the inset falls on each side, which leaves a gap between neighbouring tiles. With an
  // inset of 4, a frame at left 100 and 200 wide gives a tile at left 102 and 196 wide.
  const inset = single ? 0 : TILE_INSET;
  const width = frame.width - inset;
  const height = frame.height - inset;
  const isOwn = userId === props.localUserId;
  const name = stageName(t, member, props.hostName);
  // The host is asked for with undefined and others with their seat, so renderCamera must take
  // undefined to mean the host. It receives the size after the inset, which is the size of the
  // tile itself.
  const picture =
    userId === props.viewedUserId ? (
      <View style={styles.detached}>
        <Text size="sm" className="text-center text-fg-secondary">
          {t('social.liveWatchDetached')}
        </Text>
      </View>
    ) : (
      props.renderCamera(member.isHost ? undefined : seat, {
        compact: !single,
        width,
        height,
        objectFit: 'contain',
        captionInset,
      })
    );
  const outline = <TileOutline isOwn={isOwn} member={member} live={live} />;
  // A lone picture is outlined only for the viewer's own live tile outside pip. The frame supplies
  // position and size unchanged, as the inset is 0 here.
  if (single) {
    return (
      <View style={[styles.tile, { ...frame, borderRadius: 0 }]}>
        {picture}
        {isOwn && live && !props.pip ? outline : null}
      </View>
    );
  }
  const place = { left: frame.left + inset / 2, top: frame.top + inset / 2, width, height };
  // Children are drawn in order, so the badge, button and caption lie above the outline. While
  // live, when the expand button is present too, the badge is held to the width less 45, such as
  // 75 on a tile of 120; the lower bound keeps a very narrow tile from giving a negative width.
  return (
    <View style={[styles.tile, place, { backgroundColor: brand.cancelSurface }]}>
      {picture}
      {outline}
      <NativeImLiveVideoRoleBadge
        presenter={isPresenter}
        maxWidth={live ? Math.max(0, width - 45) : undefined}
      />
      {live ? (
        <NativeImLiveVideoExpandButton name={name} onPress={() => props.onViewVideo(userId)} />
      ) : null}
      <TileCaption {...props} name={name} isOwn={isOwn} maxWidth={width - 8} />
    </View>
  );
}

interface TileOutlineProps {
  isOwn: boolean;
  member: StageMember;
  live: boolean;
}

/**
 * Covers the whole picture, so it lets touches through to what lies beneath.
 */
function TileOutline({ isOwn, member, live }: TileOutlineProps) {
  const brand = useBrandTokens();
  const own = useLiveSelfSeatAccent();
  const isSpeaking = liveSeatMicState(member.seat, live) === 'social.liveSpeakingRole';
  const other = member.isPresenter ? brand.primaryBorder : brand.sheetBorder;
  // The viewer's own colour comes before speaking, and speaking before the role. An own outline is
  // also thicker, 2 instead of 1.
  const borderColor = isOwn ? own : isSpeaking ? brand.safetyAccent : other;
  return (
    <View
      pointerEvents="none"
      style={[styles.outline, { borderColor, borderWidth: isOwn ? 2 : 1 }]}
    />
  );
}

interface TileCaptionProps extends LiveVideoTileProps {
  name: string;
  isOwn: boolean;
  /**
   * The tile's width less 8, which keeps the caption 4 away from both sides.
   */
  maxWidth: number;
}

/**
 * Acts as a button only when onOpenUser is given. Otherwise it is disabled and has neither a label
 * nor an accessibility element of its own, though the name stays visible.
 */
function TileCaption({ member, name, isOwn, maxWidth, live, onOpenUser }: TileCaptionProps) {
  const t = useT();
  const { overlayScrim, safetyAccent, onGradient } = useBrandTokens();
  const mic = liveSeatMicState(member.seat, live);
  const role = t(member.isPresenter ? 'social.liveHostRole' : 'social.liveCohostRole');
  // Role and name go into the phrase for opening the profile, so the spoken label tells what a
  // press does as well as whom it concerns.
  const profile = t('social.liveViewProfile', { name: `${role} · ${name}` });
  const isSpeaking = mic === 'social.liveSpeakingRole';
  return (
    <Pressable
      disabled={!onOpenUser}
      accessible={Boolean(onOpenUser)}
      accessibilityRole={onOpenUser ? 'button' : 'none'}
      accessibilityLabel={onOpenUser && joinStageLabel(t, [profile], { isOwn, mic })}
      hitSlop={{ top: 10, right: 8, bottom: 4, left: 4 }}
      onPress={() => onOpenUser?.(member.userId)}
      style={[styles.caption, { maxWidth, backgroundColor: overlayScrim }]}
    >
      {mic ? (
        <NativeImLiveSeatMic state={mic} size={10} color={isSpeaking ? safetyAccent : onGradient} />
      ) : null}
      {isOwn ? <NativeImLiveSelfSeatTag compact /> : null}
      <Text
        numberOfLines={1}
        style={{ flexShrink: 1, color: onGradient, fontSize: 10, lineHeight: 13 }}
      >
        {name}
      </Text>
    </Pressable>
  );
}

/**
 * Hidden overflow cuts the picture to the rounded corners. The outline repeats the tile's radius
 * of 10 to follow the same edge.
 */
const styles = StyleSheet.create({
  tile: { position: 'absolute', borderRadius: 10, overflow: 'hidden' },
  detached: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 8 },
  outline: { ...StyleSheet.absoluteFill, borderRadius: 10 },
  caption: {
    position: 'absolute',
    left: 4,
    bottom: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    borderRadius: 6,
    paddingHorizontal: 4,
    paddingVertical: 1,
  },
});
