import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { keyValue } from '@/platform/key-value/keyValue';
import type { ClientRuntimeContext } from '../clientRuntimeContext';
import { getClientEventQueueScope, queueCapturedClientEvent } from '../telemetry/clientEvents';
import { createClientEventId } from '../telemetry/createClientEventId';

interface RunningCode {
  version: string;
  build: string;
  updateId: string;
}

/** What ran when an update was last told, and the event that tells of the next one. */
interface UpdateRecord extends RunningCode {
  event?: { id: string; of: string };
}

const KEY = 'client-applied-update-v1';

/** Tells once of each package and each over-the-air update that this phone has come to run. */
export async function trackAppliedUpdate(context: ClientRuntimeContext): Promise<void> {
  const { appVersion: version, appBuild: build, updateId } = context;
  const current: RunningCode = { version, build, updateId };
  const previous = readRecord();
  if (!previous) return write(current);
  const isNewPackage = version !== previous.version || build !== previous.build;
  if (!isNewPackage && updateId === previous.updateId) return;
  const scope = getClientEventQueueScope();
  if (scope === null) return;

  // Stored first: an attempt that breaks off must not count twice.
  const of = JSON.stringify(current);
  const event = previous.event?.of === of ? previous.event : { id: createClientEventId(), of };
  write({ ...previous, event });
  const properties = {
    update_type: isNewPackage ? 'apk' : 'ota',
    target_version: isNewPackage ? version : updateId,
    target_build: build,
    previous_version: isNewPackage ? previous.version : previous.updateId,
    previous_build: previous.build,
  };
  const options = { context, eventId: event.id, scope };
  if (await queueCapturedClientEvent('update_applied', properties, options)) write(current);
}

function write(record: UpdateRecord): void {
  keyValue.set(KEY, JSON.stringify(record));
}

function readRecord(): UpdateRecord | null {
  const stored = parseJson(keyValue.get(KEY) ?? '');
  if (!isRecord(stored)) return null;
  const { version, build, updateId } = stored;
  const isComplete = [version, build, updateId].every((value) => typeof value === 'string');
  return isComplete ? (stored as unknown as UpdateRecord) : null;
}
