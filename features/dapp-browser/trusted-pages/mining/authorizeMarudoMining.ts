/*
 * Checks a mining challenge, has the device sign it and exchanges the signature for a grant, in
 * named stages. Three checks build on one another: the page and server address, then also the
 * session's owner, then also the challenge's remaining life. They are repeated after the waits, so
 * a change in between stops the work before its next step.
 */
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { getDeviceIdentity } from '@/platform/device-identity/deviceIdentity';
import { ensureMiningSession, sessionChanged } from './ensureMiningSession';
import { getDeviceRiskIdentity } from './getDeviceRiskIdentity';
import { type MiningStage, marudoMiningFailure } from './marudoMiningFailure';
import { parseMiningChallenge, requireChallengeFor, requireLiveChallenge } from './miningChallenge';
import { type MiningGrant, parseMiningGrant } from './parseMiningGrant';
import { readServerClock } from './readServerClock';

/**
 * Trades the mining service's challenge for short access, which only a signed-in device gets.
 * `requirePage` throws once the page that asked, or its wallet, has changed.
 */
export async function authorizeMarudoMining(
  params: unknown,
  requirePage: () => void,
): Promise<MiningGrant> {
  // Holds the last stage entered, so that the failure tells how far the work came.
  let stage: MiningStage = 'challenge';
  try {
    return await authorize(params, requirePage, (next) => {
      stage = next;
    });
  } catch (error) {
    throw marudoMiningFailure(error, stage);
  }
}

async function authorize(
  params: unknown,
  requirePage: () => void,
  enter: (stage: MiningStage) => void,
): Promise<MiningGrant> {
  const challenge = parseMiningChallenge(params);
  // Remembered so that a switch to another API address midway counts as a changed session.
  const baseUrl = getAppApiBaseUrl();
  const requireOrigin = () => {
    requirePage();
    if (baseUrl !== getAppApiBaseUrl()) throw sessionChanged();
  };
  requireOrigin();

  enter('session');
  await ensureMiningSession(requireOrigin);
  // Read only now, because ensuring the session may replace the owner. From here on it must stay
  // the same object.
  const owner = getWalletCoreSessionOwner();
  const requireCurrent = () => {
    requireOrigin();
    if (owner !== getWalletCoreSessionOwner()) throw sessionChanged();
  };

  enter('clock');
  const serverNow = await readServerClock(requireCurrent);
  const requireLive = () => {
    // The server's time is read anew at each call, so time spent waiting counts against the
    // challenge.
    requireCurrent();
    requireLiveChallenge(challenge, serverNow());
  };
  requireLive();

  enter('device');
  const { deviceId } = await getDeviceRiskIdentity();
  requireLive();
  // Comes before signing, so a challenge for another device gets no signature.
  requireChallengeFor(challenge, deviceId);
  const device = await getDeviceIdentity();
  requireLive();

  enter('sign');
  const signature = await device.signChallenge(challenge.challenge);
  requireLive();

  enter('authorize');
  const answer = await authorizedRequest('/wallet-app/v1/marudo/mining/access', {
    method: 'POST',
    body: { challengeId: challenge.challengeId, challenge: challenge.challenge, signature },
    privateBody: true,
    requireCurrent,
  });
  requireCurrent();

  enter('response');
  // Device and time go along so that a grant for another device, or one that has run out, is
  // refused.
  return parseMiningGrant(answer, deviceId, serverNow());
}
