/*
 * Decides who is on camera and where everybody goes, without drawing anything. The members are put
 * in order first, then split by whether they have a picture; the split decides on a rail, the rail
 * decides the width left for the pictures, and `videoFrames` fills that width.
 */
import type { NativeLivePeer } from '../../media/nativeLivePeer';
import type { LiveSeat } from '../liveSeat';
import { liveSeatHasVideo } from '../seatState';
import { TILE_INSET, type VideoFrame, videoFrames } from '../videoFrames';

/**
 * Below this width, or above the font scale in the next line, the seats go below the pictures.
 */
const SMALLEST_WIDTH_WITH_RAIL = 265;
const LARGEST_SCALE_WITH_RAIL = 1.3;
const MOST_COLUMNS = 4;

/** Somebody on stage. The host may have no seat record yet. */
export interface StageMember {
  readonly userId: string;
  readonly isHost: boolean;
  readonly isPresenter: boolean;
  readonly seat: LiveSeat | undefined;
}

interface VideoStageInput {
  readonly guests: readonly LiveSeat[];
  readonly peers: readonly Pick<NativeLivePeer, 'userId' | 'video'>[];
  readonly localUserId?: string;
  readonly localVideo?: boolean;
  readonly hostUserId: string;
  readonly hostSeat?: LiveSeat;
  readonly hostVideo: boolean;
  readonly width: number;
  readonly height: number;
  readonly portrait: boolean;
  readonly fontScale: number;
}

export interface VideoStage {
  /** Who shows a picture, and where. */
  readonly tiles: readonly { readonly member: StageMember; readonly frame: VideoFrame }[];
  /**
   * The lower edge of the lowest frame. It can exceed the given height, and is 0 without pictures.
   */
  readonly contentHeight: number;
  readonly videoWidth: number;
  readonly audioPresenters: readonly StageMember[];
  readonly audioGuests: readonly StageMember[];
  /** The width of the seats without a picture, beside the pictures; else they follow below. */
  readonly railWidth: number | undefined;
  readonly columns: number;
}

/** The presenters first, the host before all of them. */
export function arrangeVideoStage(input: VideoStageInput): VideoStage {
  const { guests, width, height, portrait, fontScale } = input;
  const host: StageMember = {
    userId: input.hostUserId,
    isHost: true,
    isPresenter: true,
    seat: input.hostSeat,
  };
  const others = guests.map(
    (seat): StageMember => ({
      userId: seat.userId,
      isHost: false,
      isPresenter: seat.isPresenter,
      seat,
    }),
  );
  // `filter` keeps the order of `guests` within both groups.
  const members = [
    host,
    ...others.filter(({ isPresenter }) => isPresenter),
    ...others.filter(({ isPresenter }) => !isPresenter),
  ];
  // The host's picture depends on `hostVideo` alone; the peers aren't asked.
  const hasVideo = ({ isHost, userId }: StageMember) =>
    isHost
      ? input.hostVideo
      : liveSeatHasVideo(userId, input.peers, input.localUserId, input.localVideo);
  const onCamera = members.filter(hasVideo);
  const audio = members.filter((member) => !hasVideo(member));

  // A rail needs both groups: without pictures it would stand beside nothing, and without other
  // seats it would take width for nothing.
  const hasRail =
    onCamera.length > 0 &&
    audio.length > 0 &&
    width >= SMALLEST_WIDTH_WITH_RAIL &&
    fontScale <= LARGEST_SCALE_WITH_RAIL;
  // Held between 90 and 188: a width of 300 gives 81 and so 90, a width of 800 gives 216 and so
  // 188.
  const railWidth = hasRail ? Math.min(188, Math.max(90, Math.round(width * 0.27))) : undefined;
  // The inset taken off here is the gap the layout puts between pictures and rail; the two must
  // agree or the row gets too wide.
  const videoWidth = railWidth === undefined ? width : width - railWidth - TILE_INSET;
  const frames = videoFrames(onCamera.length, videoWidth, height, portrait);
  // Frames belong to members by index, so `onCamera` must keep its order. Without a rail, a column
  // needs 105 points times the font scale, where a scale below 1 counts as 1, and there are one to
  // four of them.
  return {
    tiles: onCamera.flatMap((member, index) => {
      const frame = frames[index];
      return frame ? [{ member, frame }] : [];
    }),
    contentHeight: Math.max(0, ...frames.map((frame) => frame.top + frame.height)),
    videoWidth,
    audioPresenters: audio.filter(({ isPresenter }) => isPresenter),
    audioGuests: audio.filter(({ isPresenter }) => !isPresenter),
    railWidth,
    columns: hasRail
      ? 1
      : Math.min(MOST_COLUMNS, Math.max(1, Math.floor(width / (105 * Math.max(1, fontScale))))),
  };
}
