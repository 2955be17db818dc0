import { explainCameraRefusal } from './explainCameraRefusal';
import type { LiveConnection } from './LiveConnection';
import type { LiveCameraFacing } from './liveMediaState';

/** Before the broadcast it is only a choice: nobody may hear anything yet. */
export async function switchMicrophone(
  connection: LiveConnection,
  isEnabled: boolean,
): Promise<void> {
  const entry = connection.require();
  // A broadcast that is just starting may send it already.
  if (entry.publishing || !isEnabled) {
    await entry.session.setMicrophoneEnabled(isEnabled);
    connection.requireStill(entry);
  }
  entry.microphoneEnabled = isEnabled;
  connection.updateMedia(entry);
}

/** Before the broadcast it switches the preview. */
export async function switchCamera(connection: LiveConnection, isEnabled: boolean): Promise<void> {
  const entry = connection.require();
  const { session } = entry;
  // A broadcast that is just starting would open it all the same.
  if (!isEnabled && !entry.publishing) entry.publicationRevision += 1;
  try {
    if (isEnabled && !entry.publishing) await session.previewCamera(connection.facing);
    else await session.setCameraEnabled(isEnabled, connection.facing);
  } catch (error) {
    throw explainCameraRefusal(error, entry);
  }
  connection.requireStill(entry);
  connection.updateMedia(entry);
}

export async function turnCamera(connection: LiveConnection): Promise<LiveCameraFacing> {
  const entry = connection.require();
  const facing = connection.facing === 'front' ? 'back' : 'front';
  await entry.session.switchCamera(facing);
  connection.requireStill(entry);
  connection.facing = facing;
  connection.updateSnapshot();
  return facing;
}

/** Only how the user sees themselves. */
export function turnMirror(connection: LiveConnection, roomId?: string): void {
  const entry = connection.require(roomId);
  const { facing } = connection;
  const { previewMirrors } = entry;
  entry.previewMirrors = { ...previewMirrors, [facing]: !previewMirrors[facing] };
  connection.updateSnapshot();
}
