/*
 * Binds an email address to a wallet address once a code has been given back. `sendCode` only
 * notes which address and email a challenge stands for, and `verify` looks that note up, compares
 * the code with one fixed value and stores the binding that `find` and `describe` read.
 */
import { randomUUID } from 'node:crypto';
import type { Conditions } from '../conditions';
import { EMAIL_CODE } from '../emailCode';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';

const LIFETIME = 10 * 60_000;

export const EMAIL_DOMAINS = ['mail.example', 'post.example'];

type Texts = Record<string, string | undefined>;

/** Email addresses that people have proved for their wallet addresses. */
export class WalletEmails {
  private readonly bound = new Map<string, string>();
  private readonly codes = new Map<string, { addressId: string; email: string }>();

  constructor(private readonly conditions: Conditions) {}

  find(addressId: string): string | undefined {
    return this.bound.get(addressId);
  }

  describe(addressId: string) {
    const email = this.find(addressId);
    return email ? { bound: true, email } : { bound: false, emailDomains: EMAIL_DOMAINS };
  }

  sendCode(addressId: string, { email = '' }: Texts) {
    const challengeId = randomUUID();
    this.codes.set(challengeId, { addressId, email });
    const expiresAt = new Date(this.conditions.now() + LIFETIME).toISOString();
    return { challengeId, expiresAt, resendAfterSeconds: 60 };
  }

  verify(addressId: string, { challengeId = '', code }: Texts) {
    const sent = this.codes.get(challengeId);
    // An unknown challenge and one made for another address are refused just like a wrong code.
    if (sent?.addressId !== addressId || code !== EMAIL_CODE) {
      throw new ApiRefusal(400, ApiCode.refused, 'Wrong code', { reason: 'invalid_code' });
    }
    // The email comes from the challenge, not from this request, and replaces an earlier binding.
    this.bound.set(addressId, sent.email);
    return { verified: true };
  }
}
