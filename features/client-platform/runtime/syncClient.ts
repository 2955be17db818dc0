/*
 * Does one sync: it reads the runtime context, starts the registration refresh, tells of an
 * applied update and of the launch, and then sends the waiting events. The refresh and the device
 * diagnostics are not waited for, and their failures are just reported. A failed context or launch
 * record rejects, which makes the scheduler try again.
 */
import { type ClientRuntimeContext, getClientRuntimeContext } from '../clientRuntimeContext';
import { reportAs } from '../reportAs';
import {
  clientEventQueue,
  flushClientEvents,
  queueCapturedClientEvent,
} from '../telemetry/clientEvents';
import { createClientEventId } from '../telemetry/createClientEventId';
import { recordDeviceDiagnostics } from './recordDeviceDiagnostics';
import { refreshClientRegistration } from './refreshClientRegistration';
import { trackAppliedUpdate } from './trackAppliedUpdate';

interface ClientSync {
  /** The account's address in lower case; "" without one. */
  identity: string;
  coldStart: boolean;
  isRunning: () => boolean;
}

/**
 * Made once per load of this module, so a repeated attempt to record the launch carries the same
 * id.
 */
const launchEventId = createClientEventId();
let isLaunchRecorded = false;

export async function syncClient({ identity, coldStart, isRunning }: ClientSync): Promise<void> {
  const context = await getClientRuntimeContext();
  // The runtime may have been stopped while the context was being read.
  if (!isRunning()) return;
  refreshClientRegistration(context, identity).catch(reportAs('refresh_client_registration'));
  await trackAppliedUpdate(context).catch(reportAs('track_applied_update'));
  if (coldStart) await recordLaunch(context);
  recordDeviceDiagnostics(context, isRunning).catch(reportAs('collect_device_diagnostics'));
  clientEventQueue.resume();
  await flushClientEvents();
}

/** Once for each start of the app, though every account has a cold start of its own. */
async function recordLaunch(context: ClientRuntimeContext): Promise<void> {
  if (isLaunchRecorded) return;
  const options = { context, eventId: launchEventId };
  isLaunchRecorded = await queueCapturedClientEvent(
    'app_opened',
    { source: 'cold_start' },
    options,
  );
  // Failing the whole sync keeps the scheduler's cold start flag set, so the repeated run comes
  // back here.
  if (!isLaunchRecorded) throw new Error('App launch event persistence failed');
}
