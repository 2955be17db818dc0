/*
 * Lets a device become a person again through an email address that was bound to that person
 * before. Sending opens a challenge under a random id, which remembers both the asking account and
 * the person behind the address. Verifying trades that challenge and its code for an entry in
 * Identities. All of it is held in memory.
 */
import { randomBytes } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { EMAIL_CODE } from '../../emailCode';
import { ApiCode, ApiRefusal, refusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import type { Identities } from './Identities';

const CODE_LIFE = 10 * 60_000;
const RESEND_AFTER = 60;

type SentCode = { accountId: string; person: Person; sentAt: number };

/** Brings people back to their identity by a code that is sent to their address. */
export class EmailRecovery {
  /**
   * By address: binding an address again gives it to the new person, while one person may have
   * several.
   */
  private readonly people = new Map<string, Person>();
  private readonly codes = new Map<string, SentCode>();

  constructor(
    private readonly conditions: Conditions,
    private readonly identities: Identities,
  ) {}

  bind(email: string, person: Person): void {
    this.people.set(email, person);
  }

  describe(accountId: string) {
    const person = this.identities.find(accountId);
    // Searches backwards from person to address and takes the first one bound. Without a person
    // nothing matches, and email stays undefined.
    const [email] = [...this.people].find(([, each]) => each === person) ?? [];
    const bound = email !== undefined;
    const canRecover = person !== null && !bound && this.identities.allowsRecovery;
    return {
      enabled: true,
      connected: person !== null,
      bound,
      socialUid: person?.socialUid,
      email,
      recoveryAllowed: canRecover && this.identities.walletsOf(person).length === 0,
    };
  }

  send(accountId: string, email: string) {
    const person = this.people.get(email);
    if (!person) throw refusal('EMAIL_RECOVERY_UNAVAILABLE');
    const now = this.conditions.now();
    // The wait goes by person, not by account: after a code at 0 s, no device gets another for
    // that person until 60 s have passed.
    const isTooSoon = [...this.codes.values()].some(
      (code) => code.person === person && code.sentAt + RESEND_AFTER * 1000 > now,
    );
    if (isTooSoon) throw new ApiRefusal(429, ApiCode.refused, 'EMAIL_RATE_LIMITED');
    const challengeId = randomBytes(32).toString('hex');
    this.codes.set(challengeId, { accountId, person, sentAt: now });
    const expiresAt = new Date(now + CODE_LIFE).toISOString();
    return { challengeId, expiresAt, resendAfterSeconds: RESEND_AFTER };
  }

  /** A right code serves once. */
  verify(accountId: string, challengeId: string, code: string) {
    const sent = this.codes.get(challengeId);
    // A challenge serves just the account that asked for it. An unknown challengeId fails the same
    // way, since undefined equals no accountId.
    if (sent?.accountId !== accountId || code !== EMAIL_CODE) throw refusal('EMAIL_CODE_INVALID');
    if (sent.sentAt + CODE_LIFE < this.conditions.now()) throw refusal('EMAIL_CODE_EXPIRED');
    this.codes.delete(challengeId);
    // From here on find(accountId) gives the recovered person, whoever the device was before.
    this.identities.enter(accountId, sent.person);
    return this.identities.describe(sent.person);
  }
}
