import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { createQueue } from '@/platform/queue/createQueue';
import { toRecord } from './answers';
import {
  type ConnectedImIdentity,
  type ImIdentity,
  type ImIdentityChallenge,
  invalidImIdentity,
  parseImIdentityChallenge,
  validateImIdentity,
} from './identityRecord';
import type { ImRequestOptions } from './imRequest';
import { IM_ROOT } from './requestPath';
import { imRequestFailureStatus } from './requestRecovery';
import { scopedImRequest } from './scopedImRequest';

/** The wallet session under which a messaging identity is read or proved. */
export interface ImIdentityScope {
  readonly session: WalletCoreSessionScope;
  /** Throws when the session has changed, or what the caller works for. */
  requireCurrent(): void;
}

/**
 * What a proof is for: "connect" the device to the wallet's identity, "switch" it there from another
 * one, "bind" a first wallet to the device's own identity, or prepare a new wallet's identity.
 */
export type ImIdentityOperation = 'connect' | 'switch' | 'bind' | 'prepare-social';

/** Changes never overlap, and no read overtakes one. */
const changeInTurn = createQueue();

export async function createImIdentityScope(): Promise<ImIdentityScope> {
  const session = await ensureWalletCoreSessionScope();
  const requireCurrent = () => {
    if (getWalletCoreSessionScope() !== session) throw new Error('NATIVE_IM_IDENTITY_STALE');
  };
  return { session, requireCurrent };
}

/** Null when the service knows no identities: then the wallet registry tells who proved what. */
export async function getImIdentity(scope: ImIdentityScope): Promise<ImIdentity | null> {
  await changeInTurn(async () => undefined);
  try {
    const identity = validateImIdentity(await callImIdentity(scope, ''));
    if (identity.prepared) throw invalidImIdentity();
    return identity;
  } catch (error) {
    if (imRequestFailureStatus(error) === 404) return null;
    throw error;
  }
}

/** An identity without a wallet, for devices that can't prove one. */
export function ensureImDeviceIdentity(scope: ImIdentityScope): Promise<ConnectedImIdentity> {
  return changeInTurn(async () => requireConnected(await post(scope, '/session')));
}

export async function requestImIdentityChallenge(
  walletAddressId: string,
  operation: ImIdentityOperation,
  scope: ImIdentityScope,
): Promise<ImIdentityChallenge> {
  if (!walletAddressId.trim()) throw new Error('NATIVE_IM_WALLET_ADDRESS_MISSING');
  const answer = await post(scope, '/challenge', { walletAddressId, operation });
  const challenge = parseImIdentityChallenge(answer);
  if (!challenge) throw new Error('NATIVE_IM_IDENTITY_INVALID_CHALLENGE');
  return challenge;
}

/** Moves the device to the identity of a wallet that it has proved before; null when it must prove it. */
export function selectImIdentity(
  walletAddressId: string,
  expectedSocialUid: string,
  scope: ImIdentityScope,
): Promise<ConnectedImIdentity | null> {
  return changeInTurn(async () => {
    const answer = await post(scope, '/select', { walletAddressId, expectedSocialUid });
    const { proofRequired, identity } = toRecord(answer);
    if (proofRequired === true && !identity) return null;
    if (proofRequired !== false) throw invalidImIdentity();
    return requireConnected(identity);
  });
}

export function completeImIdentity(
  challengeId: string,
  signature: string,
  scope: ImIdentityScope,
): Promise<ConnectedImIdentity> {
  return changeInTurn(async () =>
    requireConnected(await post(scope, '/complete', { challengeId, signature })),
  );
}

/** One call of the identity service; a scope that has ended meanwhile is what its failure tells. */
export async function callImIdentity(
  scope: ImIdentityScope,
  path: string,
  options?: ImRequestOptions,
): Promise<unknown> {
  try {
    return await scopedImRequest(scope, `${IM_ROOT}/identity${path}`, options);
  } catch (error) {
    scope.requireCurrent();
    throw error;
  }
}

function requireConnected(answer: unknown): ConnectedImIdentity {
  const identity = validateImIdentity(answer);
  if (!identity.connected) throw invalidImIdentity();
  return identity;
}

function post(scope: ImIdentityScope, path: string, json?: object): Promise<unknown> {
  return callImIdentity(scope, path, { method: 'POST', json });
}
