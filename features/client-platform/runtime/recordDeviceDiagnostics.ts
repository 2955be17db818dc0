import { collectDeviceDiagnostics } from '@/api/wallet-core/deviceReports';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import type { ClientRuntimeContext } from '../clientRuntimeContext';
import {
  flushClientEvents,
  getClientEventQueueScope,
  queueCapturedClientEvent,
} from '../telemetry/clientEvents';

/** For whom and which version of the app the device was described, or is being described. */
const described = new Set<string>();

/** Describes the device once for each account and version of the app. */
export async function recordDeviceDiagnostics(
  context: ClientRuntimeContext,
  isRunning: () => boolean,
): Promise<void> {
  const scope = getClientEventQueueScope();
  if (scope === null) return;
  const key = [scope, context.appVersion, context.appBuild, context.updateId].join(':');
  if (described.has(key)) return;
  described.add(key);
  let isDone = false;
  try {
    const owner = getWalletCoreSessionOwner();
    const events = await collectDeviceDiagnostics(context);
    if (!isRunning() || owner !== getWalletCoreSessionOwner() || events.length === 0) return;
    const options = { skipAnalytics: true, context, scope };
    const outcomes = await Promise.all(
      events.map(({ name, properties }) => queueCapturedClientEvent(name, properties, options)),
    );
    isDone = outcomes.every(Boolean);
    await flushClientEvents();
  } finally {
    if (!isDone) described.delete(key);
  }
}
