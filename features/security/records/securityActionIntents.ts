import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import {
  type SecurityActionInput,
  type SecurityActionRequest,
  sameSecurityActionIntent,
  securityActionRequest,
} from './securityAction';
import { securityInvalid, securityObject } from './securityFields';

/** An action whose outcome isn't known yet. */
export interface SecurityActionIntent {
  request: SecurityActionRequest;
  /** It may have reached the service. */
  submitted: boolean;
}

const SCHEMA_VERSION = 2;

/** The actions of one owner never overlap: each of these reads what the last one has written. */
const inTurn = createKeyedQueue();

/** One thing that can be done to an account: only one action at a time may be open for it. */
export function securityActionChannel(request: SecurityActionRequest): string {
  const { action, targetDeviceId, targetSessionId, recoveryRequestId } = request;
  return JSON.stringify([
    action,
    targetDeviceId ?? null,
    targetSessionId ?? null,
    recoveryRequestId ?? null,
  ]);
}

export function readSecurityActionIntents(owner: string): Promise<SecurityActionIntent[]> {
  return inTurn(owner)(() => read(owner));
}

/** Before anything is sent: what the app was doing must outlast its end. */
export function saveSecurityActionIntent(
  owner: string,
  request: SecurityActionRequest,
): Promise<void> {
  return inTurn(owner)(async () => {
    const intents = await read(owner);
    const channel = securityActionChannel(request);
    const open = intents.find((intent) => securityActionChannel(intent.request) === channel);
    if (open && !sameSecurityActionIntent(open.request, request)) throw pendingAction();
    if (open) open.request = request;
    else intents.push({ request, submitted: false });
    await write(owner, intents);
  });
}

export function markSecurityActionIntentSubmitted(owner: string, requestId: string): Promise<void> {
  return inTurn(owner)(async () => {
    const intents = await read(owner);
    const intent = intents.find(({ request }) => request.requestId === requestId);
    if (!intent) throw pendingAction();
    intent.submitted = true;
    await write(owner, intents);
  });
}

/** For what the service has confirmed. */
export function clearSecurityActionIntent(owner: string, requestId: string): Promise<void> {
  return inTurn(owner)(async () => {
    const intents = await read(owner);
    await write(
      owner,
      intents.filter(({ request }) => request.requestId !== requestId),
    );
  });
}

/** For an attempt that failed before it was sent; false when it may have been sent after all. */
export function clearPreparedSecurityActionIntent(
  owner: string,
  requestId: string,
): Promise<boolean> {
  return inTurn(owner)(async () => {
    const intents = await read(owner);
    const intent = intents.find(({ request }) => request.requestId === requestId);
    if (!intent || intent.submitted) return false;
    await write(
      owner,
      intents.filter((other) => other !== intent),
    );
    return true;
  });
}

async function read(owner: string): Promise<SecurityActionIntent[]> {
  const text = await secureStore.get(itemKey(owner));
  if (text === null) return [];
  const record = securityObject(JSON.parse(text));
  const { schemaVersion, version, intents } = record;
  const isList =
    schemaVersion === SCHEMA_VERSION || (version === SCHEMA_VERSION && Array.isArray(intents));
  // The first releases stored a single action, as it was sent.
  if (!isList) return [{ request: readRequest(record), submitted: true }];
  if (!Array.isArray(intents)) throw securityInvalid();
  return intents.map(readIntent);
}

/** With a full disk it counts until the app ends: from such a phone, too, an account can be frozen. */
async function write(owner: string, intents: readonly SecurityActionIntent[]): Promise<void> {
  const key = itemKey(owner);
  if (intents.length === 0) await secureStore.remove(key).catch(() => undefined);
  else {
    const text = JSON.stringify({ schemaVersion: SCHEMA_VERSION, intents });
    await secureStore.setWhileRunning(key, text);
  }
}

function itemKey(owner: string): string {
  return `account_security_intent_v1_${sha256Hex(owner)}`;
}

function readIntent(value: unknown): SecurityActionIntent {
  const { request, submitted } = securityObject(value);
  if (typeof submitted !== 'boolean') throw securityInvalid();
  return { request: readRequest(request), submitted };
}

function readRequest(value: unknown): SecurityActionRequest {
  const { version, requestId, targetDeviceId, targetSessionId, ...input } = securityObject(value);
  const targets = {
    ...(targetDeviceId !== undefined && { targetDeviceId: String(targetDeviceId) }),
    ...(targetSessionId !== undefined && { targetSessionId: String(targetSessionId) }),
  };
  return securityActionRequest(
    { ...input, ...targets } as SecurityActionInput,
    version as number,
    requestId as string,
  );
}

function pendingAction(): Error {
  return new Error('ACCOUNT_SECURITY_PENDING_ACTION');
}
