import { type ImRecord, toRecord } from './answers';
import { imRequest } from './imRequest';
import { IM_ROOT } from './requestPath';

const TIMEOUT_MS = 10_000;

/** `observedAt` rises with every call, so that the service can tell which state is the newer one. */
export function updateImPresence(
  state: 'foreground' | 'background',
  observedAt: number,
): Promise<unknown> {
  const json = { state, observedAt };
  return imRequest(`${IM_ROOT}/presence`, { method: 'PUT', json, timeout: TIMEOUT_MS });
}

/** Gives `socialUid`, `online` and `onlineVisible`; an answer for someone else says nothing. */
export async function getImSocialPresence(socialUid: string): Promise<ImRecord> {
  const searchParams = { socialUid: socialUid.trim() };
  return toRecord(await imRequest(`${IM_ROOT}/social/presence`, { searchParams }));
}
