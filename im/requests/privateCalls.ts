import { requireNativeRtc } from '@/platform/rtc/nativeRtc';
import { type ImRecord, toRecord } from './answers';
import { imRequest } from './imRequest';
import { newImRequestId } from './requestId';
import { IM_ROOT } from './requestPath';

const PATH = `${IM_ROOT}/private-calls`;

export async function prepareImPrivateCall(
  targetUserId: string,
  mediaType: string,
): Promise<ImRecord> {
  requireNativeRtc();
  return post('prepare', { requestId: newImRequestId(), targetUserId, mediaType });
}

export async function getImPrivateCall(reservationId: string): Promise<ImRecord> {
  return toRecord(await imRequest(`${PATH}/state`, { searchParams: { reservationId } }));
}

export function heartbeatImPrivateCall(call: ImRecord): Promise<ImRecord> {
  return post('heartbeat', call);
}

export function endImPrivateCall(reservationId: string, reason = 'hangup'): Promise<ImRecord> {
  return post('end', { reservationId, reason });
}

export function upgradeImPrivateCallVideo(
  reservationId: string,
  action: string,
): Promise<ImRecord> {
  return post('video-upgrade', { reservationId, action });
}

async function post(path: string, json: ImRecord): Promise<ImRecord> {
  return toRecord(await imRequest(`${PATH}/${path}`, { method: 'POST', json }));
}
