/*
 * Draws the stage in one of two ways. With `single`, one member fills the whole area; otherwise
 * `arrangeVideoStage` sorts the members into tiles with frames and seats without a picture, and
 * both groups share one scroll view. The arrangement is computed from the props and the font scale
 * on each render, and the props then go on to the tiles and the audio sections.
 */
import '@/ui/i18n/messages/liveStage';
import { useLayoutEffect, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { useFontScale, useFontSizeOffset } from '@/ui/text/fontContexts';
import type { NativeLivePeer } from '../../media/nativeLivePeer';
import type { LiveSeat } from '../liveSeat';
import { TILE_INSET } from '../videoFrames';
import { arrangeVideoStage } from './arrangeVideoStage';
import { LiveAudioSection } from './LiveAudioSection';
import { LiveVideoTile, type StageTileInput } from './LiveVideoTile';

interface NativeImLiveVideoLayoutProps extends Omit<StageTileInput, 'captionInset'> {
  /** All seats but the host's, in the order to show. */
  guests: readonly LiveSeat[];
  peers: readonly Pick<NativeLivePeer, 'userId' | 'video'>[];
  localVideo?: boolean;
  width: number;
  height: number;
  /** Two pictures lie one below the other. */
  portrait: boolean;
  hostUserId: string;
  hostSeat?: LiveSeat;
  hostVideo: boolean;
  hostAudioHint?: string;
}

const CAPTION_LINE = 13;

/** The stage of a room with pictures: a tile for each camera, and seats for those without one. */
export function NativeImLiveVideoLayout(props: NativeImLiveVideoLayoutProps) {
  const { single, pip, width, height, hostUserId } = props;
  const scroller = useRef<ScrollView>(null);
  const fontScale = useFontScale();
  // The offset is added before scaling: with an offset of 0 and a scale of 1.4, 13 becomes 18.2
  // and then 18, so a tile's caption inset is 28.
  const captionLine = Math.max(1, Math.round((CAPTION_LINE + useFontSizeOffset()) * fontScale));
  const stage = arrangeVideoStage({ ...props, fontScale });

  useLayoutEffect(() => {
    // Both layouts return a `ScrollView` in the same place, so React keeps the native view and its
    // scroll offset. The single one can't be scrolled by hand, so an offset left from the tiles
    // would push its picture out of place.
    if (single) scroller.current?.scrollTo({ y: 0, animated: false });
  }, [single]);

  const tileInput = { ...props, captionInset: single ? 0 : captionLine + 10 };
  if (single) {
    const host = { userId: hostUserId, isHost: true, isPresenter: true, seat: props.hostSeat };
    // With `pip` the first tile's member is shown, which is somebody else when the host has no
    // picture. With no tile at all it is the host again.
    const member = (pip && stage.tiles[0]?.member) || host;
    const frame = { left: 0, top: 0, width, height };
    return (
      <ScrollView ref={scroller} scrollEnabled={false} showsVerticalScrollIndicator={false}>
        <View style={{ width, height }}>
          <LiveVideoTile key={member.userId} {...tileInput} member={member} frame={frame} />
        </View>
      </ScrollView>
    );
  }
  const { railWidth, columns } = stage;
  // In a rail the seats stand in one column; below the pictures they use the full width and the
  // columns from `stage`.
  const audio = { ...props, isRail: railWidth !== undefined, columns };
  return (
    <ScrollView
      ref={scroller}
      bounces={false}
      keyboardShouldPersistTaps="handled"
      // Pictures that scroll out of sight would be torn down and built anew.
      removeClippedSubviews={false}
      style={{ width }}
      contentContainerStyle={{ paddingBottom: TILE_INSET }}
    >
      <View style={railWidth === undefined ? null : { flexDirection: 'row', gap: TILE_INSET }}>
        <View style={{ width: stage.videoWidth, height: stage.contentHeight }}>
          {stage.tiles.map(({ member, frame }) => (
            <LiveVideoTile key={member.userId} {...tileInput} member={member} frame={frame} />
          ))}
        </View>
        <View style={{ width: railWidth ?? width }}>
          <LiveAudioSection
            {...audio}
            title="social.liveStagePresenters"
            members={stage.audioPresenters}
          />
          <LiveAudioSection {...audio} title="social.liveStageGuests" members={stage.audioGuests} />
        </View>
      </View>
    </ScrollView>
  );
}
