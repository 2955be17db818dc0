/*
 * Reads and changes the user's social standing over HTTP. The two status reads take an optional
 * scope and go through scopedImRequest; the other functions go through call, which puts their path
 * under PATH and uses imRequest. The activation read falls back on the full status when its own
 * endpoint answers 404.
 */
import { type ImRecord, recordIn, toRecord } from './answers';
import { type ImRequestOptions, imRequest } from './imRequest';
import type { ImRequestScope } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { imRequestFailureStatus } from './requestRecovery';
import { scopedImRequest } from './scopedImRequest';

const PATH = `${IM_ROOT}/social`;
const READ_MS = 15_000;
const BINDING_MS = 20_000;

/** The user's standing: activation, invitations, avatar frames. */
export async function getImSocialStatus(scope?: ImRequestScope): Promise<ImRecord> {
  return toRecord(await scopedImRequest(scope, `${PATH}/status`, { timeout: READ_MS }));
}

/** Older services tell the activation within the status only. */
export async function getImSocialActivationStatus(
  scope?: ImRequestScope,
): Promise<ImRecord | undefined> {
  try {
    const answer = await scopedImRequest(scope, `${PATH}/activation`, { timeout: READ_MS });
    return recordIn(answer, 'activation');
  } catch (error) {
    // Asked before the error is looked at: if this throws, neither the fallback request is sent
    // nor the first error passed on.
    scope?.requireCurrent();
    // Only a 404 leads to the fallback, a second request with 15 seconds of its own; other
    // failures, such as a 500, reach the caller.
    if (imRequestFailureStatus(error) !== 404) throw error;
    return recordIn(await getImSocialStatus(scope), 'activation');
  }
}

export function getImSocialLeaderboard(): Promise<ImRecord> {
  return call('leaderboard', { timeout: READ_MS });
}

export function setImSocialAvatarFrame(frameKey: string): Promise<ImRecord> {
  // Sets no timeout, unlike the other requests here, so imRequest decides.
  return call('avatar-frame', { method: 'PUT', json: { frameKey } });
}

export function startImSocialBinding(provider: string, returnUrl: string): Promise<ImRecord> {
  const json = { provider, returnUrl };
  return call('bindings/start', { method: 'POST', json, timeout: READ_MS });
}

export function bindImSocialAccount(proof: ImRecord): Promise<ImRecord> {
  return call('bindings/complete', { method: 'POST', json: proof, timeout: BINDING_MS });
}

async function call(path: string, options: ImRequestOptions): Promise<ImRecord> {
  return toRecord(await imRequest(`${PATH}/${path}`, options));
}
