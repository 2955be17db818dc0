/*
 * Takes a session from its grant to the first subscriptions: checks, sound, socket, "join",
 * device, receive transport, producers. The order is needed, as each step uses the result of the
 * one before, and after each wait it makes sure that the session and the connection are still the
 * same.
 */
import type { Rtc } from '@/platform/rtc/types';
import { assertRtcGrant, type RtcSessionGrant, type RtcTarget, rtcRoomOf } from './rtcGrant';
import type { SessionParts } from './SessionParts';

/** Enters the room that a grant is for, and begins to receive. Any wait may meet another connection, or none. */
export async function enterRoom(
  { scope, signalling, transports, room, remote, sound }: SessionParts,
  rtc: Rtc,
  target: RtcTarget,
  grant: RtcSessionGrant,
): Promise<void> {
  scope.requireOwner();
  if (grant.roomId !== rtcRoomOf(target)) throw new Error('RTC_SESSION_IDENTITY_MISMATCH');
  // Set before the sound starts, which picks speaker or earpiece by it.
  scope.target = target;
  assertRtcGrant(grant, scope.userId);
  if (!grant.nodeId) throw new Error('RTC_PROVIDER_UNSUPPORTED');
  scope.grant = grant;
  await sound.start();
  scope.requireCurrent();

  await signalling.open(grant.serverUrl);
  // Kept to recognise this connection: another one may be open by the time an answer arrives.
  const { socket } = signalling;
  const requireConnection = () => {
    scope.requireCurrent();
    const isSame = socket !== null && signalling.socket === socket;
    if (!isSame || !signalling.isOpen) throw new Error('RTC_SIGNAL_CLOSED');
  };
  requireConnection();
  const answer = await signalling.request('join', { token: grant.token });
  requireConnection();
  const device = await rtc.createDevice(room.join(answer));
  requireConnection();
  await transports.openRecv(device, requireConnection);
  // Not awaited, so entering doesn't depend on any single track; failures are handled inside by
  // retries.
  for (const producer of room.producers.values()) void remote.subscribe(producer);
}
