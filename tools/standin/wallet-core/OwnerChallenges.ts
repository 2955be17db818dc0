import { randomBytes } from 'node:crypto';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import type { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { Conditions } from '../conditions';
import type { Session } from './deviceProof';
import { ApiCode, ApiRefusal } from './envelope';
import { isSignedBy } from './wallets';

const LIFETIME = 2 * 60_000;

type Signer = { addressId: string; address: string };
type Challenge = { message: string; expiresAt: number; address: string; target: string };

/** Texts that a wallet's owner signs, each good for one thing and once. */
export class OwnerChallenges {
  private readonly open = new Map<string, Challenge>();

  constructor(
    private readonly conditions: Conditions,
    private readonly title: (typeof OWNERSHIP_TITLES)[keyof typeof OWNERSHIP_TITLES],
  ) {}

  issue(session: Session, signer: Signer, operation: string, target: string) {
    const challengeId = randomBytes(32).toString('hex');
    const until = this.conditions.now() + LIFETIME;
    const expiresAt = new Date(until).toISOString();
    const address = signer.address.toLowerCase();
    const message = ownershipMessage(
      this.title,
      { ...session, addressId: signer.addressId, address },
      { operation, target, expiresAt, challengeId },
    );
    this.open.set(challengeId, { message, expiresAt: until, address, target });
    return { challengeId, message, expiresAt };
  }

  /** The target that was signed for. */
  async close(
    { address }: Pick<Signer, 'address'>,
    challengeId = '',
    signature?: string,
  ): Promise<string> {
    const challenge = this.open.get(challengeId);
    this.open.delete(challengeId);
    const isOwn = challenge?.address === address.toLowerCase();
    const isTimely = isOwn && challenge.expiresAt > this.conditions.now();
    if (!isTimely || !(await isSignedBy(address, challenge.message, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Wallet signature invalid');
    }
    return challenge.target;
  }
}
