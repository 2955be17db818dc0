/*
 * Ties one module-wide LiveConnection to the session's user id, the request identity and the media
 * lease, and offers it to the app as plain functions. Joining, leaving, broadcasting, co-hosting
 * and switching all act on that one connection, so callers pass a room id and not a session. A
 * broadcast is prepared first and published second; startNativeLiveBroadcast does both in turn.
 * The co-host calls also write the co-host state, while getNativeLiveRoomSession only reads.
 */
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { captureImRequestIdentity } from '@/im/requests/requestIdentity';
import { IM_ROOT } from '@/im/requests/requestPath';
import { LiveMediaSession } from '@/im/rtc/media/liveMediaSession';
import { tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { getImSessionUserId } from '@/im/transport/engine';
import { LiveConnection } from './LiveConnection';
import {
  type LiveBroadcastChoices,
  prepareBroadcast,
  publishPrepared,
  startCohost,
  stopBroadcast,
  stopCohost,
} from './liveBroadcast';
import { NO_COHOST, setNativeLiveCohostState } from './liveCohostState';
import type { LiveMedia } from './liveEntry';
import { type LiveCameraFacing, setNativeLiveMediaState } from './liveMediaState';
import { switchCamera, switchMicrophone, turnCamera, turnMirror } from './liveSwitches';

/** What the room's state holders ask of its connection; each call makes a new record. */
export interface NativeLiveRoomSessionFlags {
  readonly joined: boolean;
  readonly connected: boolean;
  readonly reconnecting: boolean;
  readonly hostPublishing: boolean;
  readonly published: boolean;
  /** A broadcast of this user was cut, and may go on. */
  readonly shouldRecover: boolean;
  readonly shouldRecoverAudience: boolean;
}

const connection = new LiveConnection({
  userId: getImSessionUserId,
  // The identity is captured once, and the returned function can be asked again later.
  // requireCurrent reports a stale identity by throwing, which becomes false here, so the
  // connection gets a plain yes or no.
  captureIdentity: () => {
    const identity = captureImRequestIdentity(`${IM_ROOT}/rtc/session`);
    return () => {
      try {
        identity.requireCurrent();
        return true;
      } catch {
        return false;
      }
    };
  },
  acquireLease: () => tryAcquireNativeImMediaLease('live'),
  createSession: (userId, isCurrent, onState) => new LiveMediaSession(userId, isCurrent, onState),
});

export const joinNativeLiveAudience = (roomId: string): Promise<LiveMedia> =>
  connection.join(roomId, false);

export const leaveNativeLiveRoom = (roomId?: string, keepRecovery = false): Promise<void> =>
  connection.leave(roomId, keepRecovery);

/**
 * Cancelling a preview is leaving the room: it is the same function, with keepRecovery false
 * unless the caller says otherwise.
 */
export const cancelNativeLiveBroadcastPreview = leaveNativeLiveRoom;

export const prepareNativeLiveBroadcast = (
  roomId: string,
  choices: LiveBroadcastChoices = {},
): Promise<LiveMedia> => prepareBroadcast(connection, roomId, choices);

export const publishPreparedNativeLiveBroadcast = (
  roomId: string,
  mode?: ImLiveBroadcastMode,
): Promise<void> => publishPrepared(connection, roomId, mode);

/** On air at once, without a preview. */
export async function startNativeLiveBroadcast(
  roomId: string,
  choices: Pick<LiveBroadcastChoices, 'mode' | 'microphoneEnabled' | 'previewMirrors'> = {},
): Promise<LiveMedia> {
  // Publishing needs what preparing has set up, so the order matters. If preparing rejects,
  // nothing is published; if publishing rejects, the caller gets that error and not the media.
  const session = await prepareBroadcast(connection, roomId, choices);
  await publishPrepared(connection, roomId, choices.mode);
  return session;
}

export const stopNativeLiveBroadcast = (roomId?: string): Promise<void> =>
  stopBroadcast(connection, roomId);

export const startNativeLiveCohost = (
  roomId: string,
  isApproved: () => boolean,
  microphone = true,
): Promise<void> =>
  startCohost(connection, roomId, isApproved, microphone, () =>
    setNativeLiveCohostState({ ...NO_COHOST, roomId, connected: true }),
  );

export const stopNativeLiveCohost = (
  roomId: string,
  isCurrent: () => boolean = () => true,
): Promise<void> =>
  stopCohost(connection, roomId, () => {
    // isCurrent is asked when stopCohost runs this callback, not when the stop begins. A caller
    // whose scope has ended meanwhile leaves the co-host state as it is.
    if (isCurrent()) setNativeLiveCohostState({ ...NO_COHOST, roomId });
  });

export const setNativeLiveMicrophone = (isEnabled: boolean): Promise<void> =>
  switchMicrophone(connection, isEnabled);

export const setNativeLiveCamera = (isEnabled: boolean): Promise<void> =>
  switchCamera(connection, isEnabled);

export async function setNativeLiveHostVideo(
  roomId: string,
  isEnabled: boolean,
  isCurrent: () => boolean = () => true,
): Promise<void> {
  requireScope(roomId, isCurrent);
  await switchCamera(connection, isEnabled);
}

export async function setNativeLiveCohostMicrophone(
  roomId: string,
  isEnabled: boolean,
  isCurrent: () => boolean,
): Promise<void> {
  requireScope(roomId, isCurrent);
  await switchMicrophone(connection, isEnabled);
}

export async function setNativeLiveCohostVideo(
  roomId: string,
  cameraEnabled: boolean,
  isCurrent: () => boolean,
): Promise<void> {
  requireScope(roomId, isCurrent);
  await switchCamera(connection, cameraEnabled);
  // Written only after the switch has succeeded. If switchCamera throws, this line is skipped and
  // the co-host state keeps its former cameraEnabled.
  setNativeLiveCohostState({ roomId, connected: true, busy: false, cameraEnabled });
}

export const switchNativeLiveCamera = (): Promise<LiveCameraFacing> => turnCamera(connection);

export async function toggleNativeLivePreviewMirror(roomId?: string): Promise<void> {
  // turnMirror is synchronous; the async function around it makes an error from it a rejected
  // promise, like those of the other switches.
  turnMirror(connection, roomId);
}

export async function toggleNativeLiveCameraBeauty(roomId?: string): Promise<void> {
  const { session } = connection.require(roomId);
  // The new value is the opposite of what the session itself reports, so no second copy of the
  // setting has to be kept in step.
  await session.setCameraBeauty(!session.cameraBeautyEnabled);
}

export async function retryNativeLiveVideoMix(roomId?: string): Promise<void> {
  await connection.require(roomId).session.retryVideo();
}

/** Names the broadcaster: from now on only their media are the room's. */
export function expectNativeLiveMix(mode: ImLiveBroadcastMode, hostUserId: string): void {
  const { entry } = connection;
  // With an open entry only the host's id is set here, and updateMedia works out the media state;
  // the mode argument isn't used. Without one, or while it closes, the state is replaced by the
  // mode and published false, which also drops earlier camera, subscription and failure values.
  if (entry && !entry.closing) {
    entry.hostUserId = hostUserId;
    connection.updateMedia(entry);
  } else {
    setNativeLiveMediaState({ mode, published: false });
  }
}

export function getNativeLiveRoomSession(roomId: string): NativeLiveRoomSessionFlags {
  const { entry, hostMarker, audienceMarker } = connection;
  // An entry for another room, or one that is closing, counts as not joined, and the connection
  // flags below then come out false. For example, a publishing entry in 'reconnecting' gives
  // joined and reconnecting true, but connected and published false.
  const joined = entry?.roomId === roomId && !entry.closing ? entry : null;
  const connected = joined?.connectionState === 'connected';
  const published = connected && joined.publishing === true;
  const userId = getImSessionUserId();
  // The markers are read apart from the entry, so a room can ask for recovery while it isn't
  // joined. One left by another user id, or for another room, doesn't count.
  const isMine = (marker: typeof hostMarker) =>
    marker?.roomId === roomId && marker.userId === userId;
  return {
    joined: joined !== null,
    connected,
    reconnecting:
      joined?.connectionState === 'connecting' || joined?.connectionState === 'reconnecting',
    hostPublishing: published,
    published,
    shouldRecover: isMine(hostMarker),
    shouldRecoverAudience: isMine(audienceMarker),
  };
}

/**
 * Both checks come before any switch: the connection must hold this room, and the caller's scope
 * must still be current.
 */
function requireScope(roomId: string, isCurrent: () => boolean): void {
  connection.require(roomId);
  if (!isCurrent()) throw new Error('RTC_SESSION_IDENTITY_STALE');
}
