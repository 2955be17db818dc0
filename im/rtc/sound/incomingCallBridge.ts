import { isRecord } from '@/api/isRecord';
import { captureError } from '@/api/log/captureError';
import { optionalCallAudio } from '@/platform/call-audio/callAudio';
import { incomingCall, onIncomingCallAction } from '@/platform/incoming-call/incomingCall';
import type { IncomingCallPresentation } from '@/platform/incoming-call/types';
import { createQueue } from '@/platform/queue/createQueue';

/** What the user answered on the system's screen for incoming calls. It stays until it is acknowledged. */
export interface ZantIncomingCallAction {
  readonly actionId: string;
  readonly reservationId: string;
  readonly recipientUserId: string;
  readonly callerUserId: string;
  readonly action: 'accept' | 'decline';
  /** In milliseconds. */
  readonly expiresAt: number;
}

const MAX_ACTIONS = 16;
const ID = /^[A-Za-z0-9][\w.:-]{0,127}$/;

/** The system's screen is told one thing after the other, in the order of the calls. */
const inTurn = createQueue();
let identity: Promise<void> = Promise.resolve();

/** For whom calls may ring there; null for nobody. */
export function configureIncomingCallIdentity(userId: string | null): Promise<void> {
  identity = inTurn(async () => incomingCall?.configureIdentity(userId));
  return identity;
}

/** Whether the system's screen rings. It never does for a user whom it couldn't be told of. */
export function presentIncomingCall(presentation: IncomingCallPresentation): Promise<boolean> {
  const configured = identity;
  return inTurn(async () => {
    await configured;
    return (await incomingCall?.present(presentation)) ?? false;
  });
}

export function dismissIncomingCall(callId: string): Promise<void> {
  return inTurn(async () => incomingCall?.dismiss(callId));
}

/** One answer that makes no sense refuses them all. */
export function getPendingIncomingCallActions(
  userId: string,
): Promise<readonly ZantIncomingCallAction[]> {
  const configured = identity;
  return inTurn(async () => {
    await configured;
    const actions = await incomingCall?.pendingActions?.(userId);
    if (actions === undefined) return [];
    if (!Array.isArray(actions) || actions.length > MAX_ACTIONS || !actions.every(isAction)) {
      throw new Error('INCOMING_CALL_ACTIONS_INVALID');
    }
    return actions.filter(({ recipientUserId }) => recipientUserId === userId);
  });
}

export function acknowledgeIncomingCallAction(userId: string, actionId: string): Promise<void> {
  return inTurn(async () => incomingCall?.acknowledgeAction?.(userId, actionId));
}

/** Hears that there are answers to collect. Gives a function that ends the subscription. */
export function subscribeIncomingCallActions(listener: () => void): () => void {
  if (!incomingCall?.pendingActions) return () => {};
  try {
    return onIncomingCallAction(listener);
  } catch (error) {
    captureError(error, { operation: 'incoming_call_action_subscription' });
    return () => {};
  }
}

/** The phone's own ringtone, where the system's screen doesn't ring. */
export function startLegacyIncomingCallRingtone(seconds: number): void {
  optionalCallAudio()?.startRingtone(seconds);
}

export function stopLegacyIncomingCallRingtone(): void {
  optionalCallAudio()?.stopRingtone();
}

function isAction(value: unknown): value is ZantIncomingCallAction {
  if (!isRecord(value)) return false;
  const { actionId, reservationId, recipientUserId, callerUserId, action, expiresAt } = value;
  return (
    [actionId, reservationId, recipientUserId, callerUserId].every(isId) &&
    (action === 'accept' || action === 'decline') &&
    Number.isSafeInteger(expiresAt)
  );
}

function isId(value: unknown): boolean {
  return typeof value === 'string' && ID.test(value);
}
