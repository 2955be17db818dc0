import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { disablePushToken, registerPushToken } from '@/api/wallet-core/clientReports';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import {
  ensureAndroidNotificationChannel,
  isPushEnabledLocally,
} from '@/im/session/alerts/notificationAccess';
import { keyValue } from '@/platform/key-value/keyValue';
import { createQueue } from '@/platform/queue/createQueue';
import type { ClientRuntimeContext } from '../clientRuntimeContext';
import { reportAs } from '../reportAs';
import { getPushRegistration } from './getPushRegistration';

/** The account for which the server last took the token. */
const IDENTITY_KEY = 'client-platform-push-identity-v1';
const PUSH_REGISTRATION_TIMEOUT_MS = 12_000;

const inOrder = createQueue();
/** Counts registrations and revocations: one that isn't the newest any more changes nothing. */
let newest = 0;
let isWanted = false;
let lastRegistration = { identity: '', outcome: Promise.resolve(false) };

export const readPushRegistrationIdentity = () => keyValue.get(IDENTITY_KEY);
export const clearPushRegistrationIdentity = () => keyValue.remove(IDENTITY_KEY);

/** Whatever is under way for the token is out of date. */
export function overtakePushRegistration(): void {
  newest += 1;
  isWanted = false;
}

/** False when the server has not taken the token in time; it may still do so later. */
export function registerPush(context: ClientRuntimeContext, identity: string): Promise<boolean> {
  overtakePushRegistration();
  isWanted = true;
  const attempt = newest;
  const ownOutcome = inOrder(() => {
    const registration = syncPushRegistration(context, identity, attempt).catch((error) => {
      reportAs('register_push_token')(error);
      return false;
    });
    return Promise.race([registration, failAfterDeadline(registration)]);
  });
  // One that was overtaken by another for the same account did not fail: the other tells.
  const outcome = ownOutcome.then((isDone) => {
    const isOvertaken = attempt !== newest && isWanted && lastRegistration.identity === identity;
    return isDone || !isOvertaken ? isDone : lastRegistration.outcome;
  });
  lastRegistration = { identity, outcome };
  return outcome;
}

export function revokePushRegistration(): Promise<void> {
  overtakePushRegistration();
  return inOrder(async () => {
    await disablePushToken();
    clearPushRegistrationIdentity();
  });
}

async function syncPushRegistration(
  context: ClientRuntimeContext,
  identity: string,
  attempt: number,
): Promise<boolean> {
  await ensureWalletCoreSessionScope();
  const owner = getWalletCoreSessionOwner();
  const isOwnerCurrent = () => owner === getWalletCoreSessionOwner();
  await ensureAndroidNotificationChannel();
  const { token, provider } = await getPushRegistration();
  if (attempt !== newest || !isOwnerCurrent() || !isPushEnabledLocally()) return false;

  await registerPushToken(token, context, provider);
  if (!isOwnerCurrent()) return false;
  if (attempt === newest) {
    if (identity) keyValue.set(IDENTITY_KEY, identity);
    return true;
  }
  // The server may have been told to forget the token before it took it.
  if (!isWanted) await disablePushToken().catch(reportAs('disable_stale_push_registration'));
  return false;
}

function failAfterDeadline(registration: Promise<boolean>): Promise<boolean> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => {
      reportAs('register_push_token_timeout')(new Error('Push registration timed out'));
      resolve(false);
    }, PUSH_REGISTRATION_TIMEOUT_MS);
    void registration.finally(() => clearTimeout(timer));
  });
}
