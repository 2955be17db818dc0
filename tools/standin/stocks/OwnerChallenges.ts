/*
 * Hands out texts to sign and later checks the signatures on them. `issue` keeps each text under a
 * random id together with the address and the target, and `close` takes it out again and checks
 * owner, time and signature. The caller gets back the target that was signed for and can compare
 * it with what is now being asked.
 */
import { randomBytes } from 'node:crypto';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { Conditions } from '../conditions';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';
import { isSignedBy } from '../wallet-core/wallets';
import type { StockAccount } from './StockAccounts';

const LIFETIME = 2 * 60_000;

type Challenge = { message: string; expiresAt: number; address: string; target: string };

/** Texts that a wallet's owner signs, each good for one thing and once. */
export class OwnerChallenges {
  private readonly open = new Map<string, Challenge>();

  constructor(private readonly conditions: Conditions) {}

  issue(session: Session, account: StockAccount, operation: string, target: string) {
    const challengeId = randomBytes(32).toString('hex');
    const until = this.conditions.now() + LIFETIME;
    const expiresAt = new Date(until).toISOString();
    // Lower case here and in `close`, so a different checksum spelling of the address still
    // matches.
    const address = account.address.toLowerCase();
    const message = ownershipMessage(
      OWNERSHIP_TITLES.stocks,
      { ...session, addressId: account.addressId, address },
      { operation, target, expiresAt, challengeId },
    );
    this.open.set(challengeId, { message, expiresAt: until, address, target });
    return { challengeId, message, expiresAt };
  }

  /** The target that was signed for. */
  async close(account: StockAccount, challengeId = '', signature?: string): Promise<string> {
    const challenge = this.open.get(challengeId);
    // Removed before any check and before the await: a failed try uses the challenge up, and two
    // calls at once cannot both pass.
    this.open.delete(challengeId);
    // An unknown id yields undefined here, which equals no address, so it is refused like a
    // foreign one.
    const isOwn = challenge?.address === account.address.toLowerCase();
    const isTimely = isOwn && challenge.expiresAt > this.conditions.now();
    if (!isTimely || !(await isSignedBy(account.address, challenge.message, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'PELVASTRA_SIGNATURE_INVALID');
    }
    return challenge.target;
  }
}
