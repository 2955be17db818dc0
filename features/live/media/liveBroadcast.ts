/*
 * Takes a host or a speaker on and off air over a LiveConnection. A host first prepares, which
 * joins and previews, and then publishes from the same entry. A speaker rejoins with other rights
 * and publishes at once. Both paths set the entry's publishing flag and end in updateMedia, which
 * brings the stores up to date.
 */
import { captureError } from '@/api/log/captureError';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { explainCameraRefusal } from './explainCameraRefusal';
import type { LiveConnection } from './LiveConnection';
import type { LiveMedia } from './liveEntry';
import type { LiveCameraFacing, LivePreviewMirrors } from './liveMediaState';

export interface LiveBroadcastChoices {
  readonly mode?: ImLiveBroadcastMode;
  readonly microphoneEnabled?: boolean;
  readonly isCurrent?: () => boolean;
  readonly facing?: LiveCameraFacing;
  readonly previewMirrors?: LivePreviewMirrors;
}

const stale = () => new Error('RTC_SESSION_IDENTITY_STALE');

/** Joins and shows the host their camera. Nobody else hears or sees anything yet. */
export async function prepareBroadcast(
  connection: LiveConnection,
  roomId: string,
  choices: LiveBroadcastChoices,
): Promise<LiveMedia> {
  const { mode = 'video', microphoneEnabled = true, facing = 'back', previewMirrors } = choices;
  const isCurrent = choices.isCurrent ?? (() => true);
  await connection.join(roomId, true);
  const entry = connection.require(roomId);
  // Kept on the entry for publishPrepared, which takes no microphone choice of its own.
  entry.microphoneEnabled = microphoneEnabled;
  try {
    if (!isCurrent()) throw stale();
    if (previewMirrors) entry.previewMirrors = previewMirrors;
    if (mode === 'video') await entry.session.previewCamera(facing);
    connection.requireStill(entry);
    if (!isCurrent()) throw stale();
    // Set after the preview has succeeded, because joining anew resets it to 'back' and publishing
    // reads it from here.
    connection.facing = facing;
    connection.updateSnapshot();
    return entry.session;
  } catch (error) {
    // The join may have shared an entry that is already on air. A failed preparation must not end
    // that broadcast.
    if (connection.entry === entry && !entry.publishing) {
      await connection
        .leave(roomId, true)
        .catch((failure) =>
          captureError(failure, { operation: 'native_im_live_prepare_cleanup', roomId }),
        );
    }
    throw error;
  }
}

/** Goes on air with what was prepared, unless the room is left or the broadcast stopped meanwhile. */
export async function publishPrepared(
  connection: LiveConnection,
  roomId: string,
  mode: ImLiveBroadcastMode = 'video',
): Promise<void> {
  const entry = connection.require(roomId);
  // The revision is copied before the wait. If it is 0 here and stopBroadcast raises it to 1
  // during the publish, the comparison below fails and the broadcast is cancelled.
  const { publicationRevision, session, userId } = entry;
  const microphone = entry.microphoneEnabled ?? true;
  try {
    await session.publish({ microphone, camera: mode === 'video', facing: connection.facing });
  } catch (error) {
    throw explainCameraRefusal(error, entry);
  }
  connection.requireStill(entry);
  if (entry.closing || entry.publicationRevision !== publicationRevision) {
    // The stop's own pause may have run before the publish was through, so it is paused again.
    await session.pausePublication();
    throw new Error('RTC_PUBLICATION_CANCELLED');
  }
  // Both are set before updateMedia, which works out from them whether the device is on air.
  entry.publishing = true;
  connection.hostMarker = { roomId, userId };
  connection.updateMedia(entry);
}

/** Off air, but still in the room. */
export async function stopBroadcast(connection: LiveConnection, roomId?: string): Promise<void> {
  if (!roomId || connection.hostMarker?.roomId === roomId) connection.hostMarker = null;
  // After a lost connection there may be a marker but no entry. The function then returns below,
  // and this call alone takes the device off air.
  connection.updateOnAir();
  const { entry } = connection;
  if (!entry || (roomId && entry.roomId !== roomId)) return;
  entry.publishing = false;
  entry.publicationRevision += 1;
  await entry.session.pausePublication();
  connection.updateMedia(entry);
}

/** Speaks in somebody else's room, without a picture at first. */
export async function startCohost(
  connection: LiveConnection,
  roomId: string,
  isApproved: () => boolean,
  microphone: boolean,
  onAir: () => void,
): Promise<void> {
  const session = await connection.rejoinAsSpeaker(roomId);
  const entry = connection.require(roomId);
  // Checked after the rejoin, since the approval may have ended during the wait.
  if (!isApproved() || session.role !== 'cohost') throw new Error('RTC_COHOST_NOT_APPROVED');
  await session.publish({ microphone, camera: false });
  connection.requireStill(entry);
  entry.microphoneEnabled = microphone;
  entry.publishing = true;
  // Comes before updateMedia, which reads the cohost state, so that what the callback writes there
  // already counts.
  onAir();
  connection.updateMedia(entry);
}

/** Off air, but still in the room. */
export async function stopCohost(
  connection: LiveConnection,
  roomId: string,
  onOff: () => void,
): Promise<void> {
  const entry = connection.require(roomId);
  // First: what ends now is nobody's choice to be silent the next time.
  entry.publishing = false;
  await entry.session.pausePublication();
  // Not reached when pausing fails: the caller then gets the error instead.
  onOff();
  connection.updateMedia(entry);
}
