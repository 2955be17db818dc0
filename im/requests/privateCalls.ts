/*
 * Sends the requests that prepare, look up, accept, keep alive and end a private call, and those
 * that add video to it. Changes go through `post`, while reads call `imRequest` directly under the
 * same base path. An answer that stands for one reservation must pass `toReservation`, which
 * checks its shape before the caller sees it. The heartbeat and the end of a call only wait for
 * success and drop the answer.
 */
import { requireNativeRtc } from '@/platform/rtc/nativeRtc';
import { isOneOf } from '../model/fieldChecks';
import { hasShape, isOptional, isText, type RecordShape } from '../model/recordShape';
import { recordsIn } from './answers';
import { imRequest } from './imRequest';
import { newImRequestId } from './requestId';
import { IM_ROOT } from './requestPath';

export type PrivateCallMediaType = 'audio' | 'video';
export type PrivateCallStatus = 'ringing' | 'accepted' | 'connected' | 'ended';

/** The service's record of one call. */
export interface PrivateCallReservation {
  readonly reservationId: string;
  readonly callerUserId: string;
  readonly calleeUserId: string;
  readonly mediaType: PrivateCallMediaType;
  readonly status: PrivateCallStatus;
  /** The end of the ringing, as an ISO time. */
  readonly ringExpiresAt?: string | null;
  readonly expiresAt?: string | null;
  /** Who asked to add video; absent while nobody does. */
  readonly videoUpgradeRequestedBy?: string | null;
}

export interface PrivateCallHeartbeat {
  readonly reservationId: string;
  readonly callId: string;
  /**
   * A call that is over has no heartbeat; `endImPrivateCall` tells the service of the end instead.
   */
  readonly status: Exclude<PrivateCallStatus, 'ended'>;
}

/** "reject" refuses the other one's wish, "cancel" takes back one's own. */
export type VideoUpgradeAction = 'request' | 'accept' | 'reject' | 'cancel';

const PATH = `${IM_ROOT}/private-calls`;
/**
 * Null passes as well as text, to match the `string | null` of the fields that use this check.
 */
const isOptionalText = isOptional((value) => value === null || isText(value));

/**
 * `isReservation` narrows to the interface on the strength of this table alone, so a field or
 * status added to the types has to be added here too.
 */
const RESERVATION: RecordShape<PrivateCallReservation> = {
  reservationId: isText,
  callerUserId: isText,
  calleeUserId: isText,
  mediaType: (value) => isOneOf(value, ['audio', 'video']),
  status: (value) => isOneOf(value, ['ringing', 'accepted', 'connected', 'ended']),
  ringExpiresAt: isOptionalText,
  expiresAt: isOptionalText,
  videoUpgradeRequestedBy: isOptionalText,
};

export async function prepareImPrivateCall(
  targetUserId: string,
  mediaType: PrivateCallMediaType,
): Promise<PrivateCallReservation> {
  // Stands before the request, so that a throw here leaves the service unasked and no reservation
  // behind.
  requireNativeRtc();
  return toReservation(
    await post('prepare', { requestId: newImRequestId(), targetUserId, mediaType }),
  );
}

/** The calls that ring for the user. */
export async function listIncomingPrivateCalls(): Promise<readonly PrivateCallReservation[]> {
  const calls: readonly unknown[] = recordsIn(await imRequest(`${PATH}/incoming`), 'calls');
  // A malformed entry is dropped rather than thrown, so it cannot hide the other calls that ring.
  // `toReservation` throws instead, as its callers have just one reservation to give.
  return calls.filter(isReservation);
}

export async function getImPrivateCall(reservationId: string): Promise<PrivateCallReservation> {
  return toReservation(await imRequest(`${PATH}/state`, { searchParams: { reservationId } }));
}

export async function acceptPrivateCall(reservationId: string): Promise<PrivateCallReservation> {
  return toReservation(await post('accept', { reservationId }));
}

export async function heartbeatImPrivateCall(heartbeat: PrivateCallHeartbeat): Promise<void> {
  await post('heartbeat', heartbeat);
}

export async function endImPrivateCall(reservationId: string, reason = 'hangup'): Promise<void> {
  await post('end', { reservationId, reason });
}

export async function upgradeImPrivateCallVideo(
  reservationId: string,
  action: VideoUpgradeAction,
): Promise<PrivateCallReservation> {
  return toReservation(await post('video-upgrade', { reservationId, action }));
}

function post(path: string, json: object): Promise<unknown> {
  return imRequest(`${PATH}/${path}`, { method: 'POST', json });
}

function toReservation(answer: unknown): PrivateCallReservation {
  if (!isReservation(answer)) throw new Error('PRIVATE_CALL_RESERVATION_INVALID');
  return answer;
}

function isReservation(value: unknown): value is PrivateCallReservation {
  return hasShape(value, RESERVATION);
}
