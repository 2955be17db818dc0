import type { PrivateCallHeartbeat } from '@/im/requests/privateCalls';
import type { NativeImActiveCall } from '../call/callState';

/** What this device tells the service of a call that it placed or took. */
export function describeCallHeartbeat(call: NativeImActiveCall): PrivateCallHeartbeat {
  const { callId } = call.session;
  return { reservationId: callId, callId, status: describeStatus(call) };
}

function describeStatus({
  reservation: { status, calleeUserId },
  stage,
  imSession,
}: NativeImActiveCall): PrivateCallHeartbeat['status'] {
  if (stage === 'connected') return 'connected';
  const isAnswered = status === 'accepted' || status === 'connected';
  return calleeUserId === imSession.userId && isAnswered ? 'accepted' : 'ringing';
}
