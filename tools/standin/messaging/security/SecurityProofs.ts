/*
 * Issues a text for an identity's wallet to sign and later checks that the signature was given for
 * the same thing. Both steps go through requireSigner and build the target with targetOf, so they
 * agree only if session, address and `what` are the same. No copy of the target is kept here; the
 * comparison uses what OwnerChallenges gives back.
 */
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { OwnerChallenges } from '../../wallet-core/OwnerChallenges';
import type { WalletRegistry } from '../../wallet-core/wallets';
import { type Fields, textIn } from '../fields';
import { type Asking, ENVIRONMENT } from './securityRecords';

/** Lets the wallet of an identity sign for one thing, named by every key of a target. */
export class SecurityProofs {
  private readonly challenges: OwnerChallenges;

  constructor(
    conditions: Conditions,
    private readonly wallets: WalletRegistry,
  ) {
    this.challenges = new OwnerChallenges(conditions, OWNERSHIP_TITLES.social);
  }

  challenge(asking: Asking, walletAddressId: unknown, what: object) {
    const { address } = this.requireSigner(asking, walletAddressId);
    const target = targetOf(asking, address, what);
    const signer = { address, addressId: String(walletAddressId) };
    const text = this.challenges.issue(asking.session, signer, 'social-security', target);
    return { accepted: false, ...text, walletAddressId, address, target };
  }

  /** Fails unless this very thing was signed for. */
  async check(asking: Asking, fields: Fields, what: object): Promise<void> {
    const { address } = this.requireSigner(asking, fields.walletAddressId);
    const challengeId = textIn(fields, 'challengeId');
    const signed = await this.challenges.close(
      { address },
      challengeId,
      textIn(fields, 'signature'),
    );
    // Both sides are JSON text, so even the same keys in another order count as something else.
    if (signed !== targetOf(asking, address, what)) {
      throw invalidRequest('Something else was signed');
    }
  }

  private requireSigner({ session, address }: Asking, walletAddressId: unknown) {
    if (!Number.isSafeInteger(walletAddressId)) throw invalidRequest('walletAddressId is missing');
    const wallet = this.wallets.getAddress(session.accountId, String(walletAddressId));
    // Only the wallet's address is lower-cased, so the one in `asking` has to be in lower case
    // already.
    if (wallet.address.toLowerCase() === address) return wallet;
    throw new ApiRefusal(403, ApiCode.permission, 'Another wallet signs for this account');
  }
}

function targetOf({ session }: Asking, address: string, what: object): string {
  // The spread of `what` comes last, so its keys win over those above. When it has an approve key,
  // whatever its value, the session is named as the reviewer's, and the account and wallet address
  // are left out.
  return JSON.stringify({
    protocolVersion: 1,
    environment: ENVIRONMENT,
    domain: 'zanthorel.social.identity.security',
    ...('approve' in what
      ? {
          reviewerDeviceId: Number(session.deviceId),
          reviewerSessionId: Number(session.sessionId),
        }
      : {
          accountId: Number(session.accountId),
          deviceId: Number(session.deviceId),
          sessionId: Number(session.sessionId),
          signatureWalletAddress: address.toLowerCase(),
        }),
    ...what,
  });
}
