/*
 * Talks to the service about the installations tied to a wallet address, and registers evidence
 * for the current one. A change of trust takes two calls: the first gets a challenge, the second
 * sends its id with the signature. Lists and completed changes are parsed before they are
 * returned, whereas the challenge is handed on unchecked.
 */
import {
  authorizedRequest,
  ensureWalletCoreDeviceProofContext,
} from '@/api/wallet-core/authorizedRequest';
import { hasNativeDeviceTrust } from '@/api/wallet-core/deviceEvidence';
import { registerDeviceEvidenceForSession } from '@/api/wallet-core/deviceTrustRegistration';
import {
  type DeviceTrustList,
  type DeviceTrustView,
  parseDeviceTrustList,
  parseDeviceTrustView,
} from '@/api/wallet-core/deviceTrustView';
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { ensureSession } from '@/api/wallet-core/session';
import { recordWalletCoreTerminalError } from '@/api/wallet-core/terminalSession';
import type { DeviceTrustActionRequest } from './deviceTrustChallenge';

const ROOT = '/wallet-app/v1/device-trust';

/** The installations of the app that use a wallet address. */
export async function listTrustedDevices(walletAddressId: string): Promise<DeviceTrustList> {
  // Encoding keeps characters such as & in the id from adding parameters.
  const query = `walletAddressId=${encodeURIComponent(walletAddressId)}`;
  return parseDeviceTrustList(await authorizedRequest(`${ROOT}/devices?${query}`));
}

/** The answer is what `validateDeviceTrustActionChallenge` checks before anything is signed. */
export function createDeviceTrustAction(request: DeviceTrustActionRequest): Promise<unknown> {
  return authorizedRequest(`${ROOT}/action-challenge`, { method: 'POST', body: request });
}

/** Whoever revokes the very installation that asks has ended its session. */
export async function completeDeviceTrustAction(
  challengeId: string,
  signature: string,
): Promise<DeviceTrustView> {
  const body = { challengeId, signature };
  const answer = await authorizedRequest(`${ROOT}/action-complete`, { method: 'POST', body });
  const view = parseDeviceTrustView(answer);
  // Revoking another installation leaves this session alone. For the own one the error is made
  // here and recorded, not thrown, so the caller still gets the view.
  if (view.current && view.revoked) {
    await recordWalletCoreTerminalError(
      new WalletCoreApiError(
        WalletCoreErrorCode.AccountDisabled,
        'Current installation explicitly revoked',
      ),
    );
  }
  return view;
}

/** Null where there is nothing to show, as on phones that can't prove themselves. */
export async function registerCurrentDeviceEvidence(): Promise<DeviceTrustView | null> {
  if (!hasNativeDeviceTrust()) return null;
  const proof = await ensureWalletCoreDeviceProofContext(true);
  const accessToken = await ensureSession();
  // Native support was established above, so a lack of proof is a failure here and not the null
  // for nothing to show. The registration also needs the proof's `requireCurrent`.
  if (!proof) throw new Error('DEVICE_TRUST_SESSION_REQUIRED');
  return registerDeviceEvidenceForSession(accessToken, proof, proof.requireCurrent);
}
