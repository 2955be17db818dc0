import { backendLead, learnBackendTime } from '@/platform/clock/backendTime';
import { clock } from '@/platform/clock/clock';

/** A request that was signed by a clock this far off may have been refused for it. */
const MISDATED_MS = 10_000;

/** Sends a request whose answer can't come from the phone's HTTP cache: it tells the backend's time. */
export async function sendTimed(send: () => Promise<Response>): Promise<Response> {
  const sentAt = clock.phoneNow();
  const response = await send();
  learnBackendTime(response.headers.get('date'), sentAt, clock.phoneNow());
  return response;
}

/**
 * Sends a request that `sign` has dated. What was refused for a wrong time is signed and sent once more,
 * as a refused request has done nothing.
 */
export async function sendDated(
  sign: () => Promise<void>,
  send: () => Promise<Response>,
): Promise<Response> {
  const signedWith = backendLead();
  await sign();
  const response = await sendTimed(send);
  const isMisdated = Math.abs(backendLead() - signedWith) > MISDATED_MS;
  if (response.status !== 403 || !isMisdated) return response;
  await sign();
  return sendTimed(send);
}
