/*
 * Carries a change of trust from request to completion: it settles the scope, gets a challenge,
 * checks it, has the wallet sign its message and sends the signature. A failure at any step
 * rejects and keeps the later ones from running.
 */
import { clock } from '@/platform/clock/clock';
import { signWalletOwnershipChallenge } from '@/wallet/signing/signWalletOwnershipChallenge';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';
import { completeDeviceTrustAction, createDeviceTrustAction } from './deviceTrust';
import {
  type DeviceTrustActionRequest,
  validateDeviceTrustActionChallenge,
} from './deviceTrustChallenge';
import { resolveDeviceTrustScope } from './deviceTrustScope';

/** Trusts or revokes an installation, once the selected wallet's owner has signed for it. */
export async function changeDeviceTrust(
  change: Pick<DeviceTrustActionRequest, 'targetDeviceId' | 'action'>,
  authorization: Pick<WalletAuthorization, 'scopeForCurrent' | 'authenticate'>,
): Promise<void> {
  const scope = await resolveDeviceTrustScope(authorization.scopeForCurrent());
  const { wallet, owner, walletAddressId, requireCurrent } = scope;
  const request = { walletAddressId, ...change };
  await authorization.authenticate(async (authentication) => {
    // The wallet or session may change during each wait here, so the scope is checked again before
    // the next step uses its values.
    requireCurrent();
    const challenge = await createDeviceTrustAction(request);
    requireCurrent();
    // Has to come before signing, so that only a message for this request, owner and address gets
    // a signature.
    validateDeviceTrustActionChallenge(challenge, {
      ...request,
      owner,
      normalizedAddress: wallet.address,
    });
    const signature = await signWalletOwnershipChallenge({
      accountId: wallet.accountId,
      walletId: wallet.walletId,
      expectedAddress: wallet.address,
      message: challenge.message,
      authentication,
      requireCurrent,
    });
    requireCurrent();
    // Signing may outlast the challenge, which counts as expired from the exact millisecond of its
    // end.
    if (Date.parse(challenge.expiresAt) <= clock.now()) {
      throw new Error('DEVICE_TRUST_CHALLENGE_EXPIRED');
    }
    await completeDeviceTrustAction(challenge.challengeId, signature);
  });
}
