/*
 * Keeps the update ring as an extra parameter of the updates platform and passes requests for an
 * update check to whoever has subscribed. A request without subscribers is lost, as nothing is
 * queued.
 */
import { updates } from '@/platform/updates/updates';

/** Which updates this phone asks for; null is everybody's ring. */
export type OtaRing = 'internal' | null;

export type OtaUpdateCheckRequest =
  | { type: 'check' }
  /** The ring has changed. */
  | { type: 'ring' }
  /** A notice of this update was read. */
  | { type: 'read'; updateId: string };

const RING_PARAM = 'zant-ota-ring';
const listeners = new Set<(request: OtaUpdateCheckRequest) => void>();

export async function getOtaRing(): Promise<OtaRing> {
  if (!updates.isEnabled) return null;
  const { [RING_PARAM]: ring } = await updates.readExtraParams();
  // A value other than 'internal' counts as everybody's ring.
  return ring === 'internal' ? ring : null;
}

export async function setOtaRing(ring: OtaRing): Promise<void> {
  if (!updates.isEnabled) return;
  await updates.setExtraParam(RING_PARAM, ring);
  // Comes after the write, so a listener that reads the ring gets the new one.
  requestOtaUpdateCheck({ type: 'ring' });
}

export function requestOtaUpdateCheck(request: OtaUpdateCheckRequest = { type: 'check' }): void {
  // Goes over a copy: a listener added during the round would otherwise be called in it too.
  for (const listener of [...listeners]) listener(request);
}

export function subscribeOtaUpdateCheck(
  listener: (request: OtaUpdateCheckRequest) => void,
): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
