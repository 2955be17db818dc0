/*
 * Runs the exchange in which the device proves its evidence to the server: collect, ask for a
 * challenge, sign it, complete. Two maps keyed by account, device and session limit how often this
 * happens: one holds quiet periods, the other the exchanges under way. The caller's check is
 * repeated between the steps, so that a session that has changed stops the exchange.
 */
import { clock } from '@/platform/clock/clock';
import {
  collectNativeDeviceEvidence,
  hasNativeDeviceTrust,
  parseEvidenceChallenge,
  signNativeDeviceEvidence,
} from './deviceEvidence';
import type { DeviceProofContext } from './deviceProof';
import { type DeviceTrustView, parseDeviceTrustView } from './deviceTrustView';
import { walletCoreRequest } from './request';
import { getWalletCoreSessionScope } from './sessionScope';

const VALID_FOR_MS = 6 * 3600_000;
const BACK_OFF_MS = 60_000;

/** Until when a session, named by its key, needs no exchange. */
const quietUntil = new Map<string, number>();
/**
 * Callers that arrive during an exchange share its promise, and so its result or its error.
 */
const running = new Map<string, Promise<DeviceTrustView | null>>();

/**
 * Shows the server the device's evidence, once for each session and six hours. Null when there was
 * nothing to do.
 */
export async function registerDeviceEvidenceForSession(
  accessToken: string,
  proof: DeviceProofContext,
  requireCurrent: () => void,
): Promise<DeviceTrustView | null> {
  if (!hasNativeDeviceTrust()) return null;
  requireCurrent();
  const { accountId, deviceId } = getWalletCoreSessionScope();
  const key = [accountId, deviceId, proof.sessionId].join(':');
  if ((quietUntil.get(key) ?? 0) > clock.now()) return null;

  const pending = running.get(key);
  if (pending) return pending;
  const exchange = exchangeEvidence(accessToken, proof, requireCurrent)
    .then((view) => {
      // Without evidence the view is null and no quiet period starts, so the next call tries
      // again.
      if (view) {
        // A success forgets the periods of other sessions, which keeps the map from growing.
        quietUntil.clear();
        quietUntil.set(key, clock.now() + VALID_FOR_MS);
      }
      return view;
    })
    .catch((error) => {
      // After a failure the session is left alone for a minute; otherwise each authorized request
      // would repeat the exchange first.
      quietUntil.set(key, clock.now() + BACK_OFF_MS);
      throw error;
    })
    .finally(() => running.delete(key));
  running.set(key, exchange);
  return exchange;
}

async function exchangeEvidence(
  accessToken: string,
  deviceProof: DeviceProofContext,
  requireCurrent: () => void,
): Promise<DeviceTrustView | null> {
  const evidence = await collectNativeDeviceEvidence();
  // Collecting takes time, so the session is checked again before its token is used.
  requireCurrent();
  if (!evidence) return null;
  const request = (path: string, body: unknown) =>
    walletCoreRequest(path, { method: 'POST', body, accessToken, deviceProof, requireCurrent });

  const answer = await request('/wallet-app/v1/device-trust/challenge', evidence);
  const { challengeId, message } = parseEvidenceChallenge(
    answer,
    evidence,
    getWalletCoreSessionScope(),
    deviceProof.sessionId,
  );
  const signature = await signNativeDeviceEvidence(message);
  requireCurrent();
  const view = await request('/wallet-app/v1/device-trust/complete', { challengeId, signature });
  // A malformed view throws here, which counts as a failed exchange and starts the short back-off.
  return parseDeviceTrustView(view);
}
