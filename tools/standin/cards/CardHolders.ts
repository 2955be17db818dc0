/*
 * Ties a ticket account to one e-mail address that was proved by a code. sendCode notes where the
 * last code went and when; register accepts that address alone and then fixes it for good. Both
 * maps live in memory and are keyed by the account object.
 */
import type { Conditions } from '../conditions';
import { EMAIL_CODE } from '../emailCode';
import type { TicketAccount } from '../ticket/TicketAccount';
import { toTicketTime } from '../ticket/ticketTime';
import { cardRefusal } from './cardRefusal';

const RETRY_SECONDS = 60;
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

type Identity = { email: string; createdAt: number };

/** Who the holders of cards are. */
export class CardHolders {
  private readonly identities = new Map<TicketAccount, Identity>();
  private readonly lastCodes = new Map<TicketAccount, { email: string; sentAt: number }>();

  constructor(private readonly conditions: Conditions) {}

  sendCode(
    account: TicketAccount,
    { channel, destination = '' }: Record<string, string | undefined>,
  ) {
    if (channel !== 'email' || !EMAIL.test(destination)) throw cardRefusal('UCARD_CONTACT_INVALID');
    const now = this.conditions.now();
    const last = this.lastCodes.get(account);
    // The wait holds for the account, whatever the address: after a code at 0 ms the next is
    // refused up to 59,999 ms and sent from 60,000 ms on.
    if (last && now < last.sentAt + RETRY_SECONDS * 1000) throw cardRefusal('UCARD_RATE_LIMITED');
    this.lastCodes.set(account, { email: destination, sentAt: now });
    return { sent: true, expiresInSeconds: 600, retryAfterSeconds: RETRY_SECONDS };
  }

  /** The first address stays. */
  register(account: TicketAccount, { email = '', emailCode }: Record<string, string | undefined>) {
    const known = this.identities.get(account);
    if (known && known.email !== email) throw cardRefusal('UCARD_IDENTITY_IMMUTABLE');
    // Registering again with the same address needs no code and changes nothing.
    if (!known) {
      // The last code counts: asking for one at another address makes the earlier address
      // unprovable until it is mailed again.
      const isMailed = this.lastCodes.get(account)?.email === email;
      if (!isMailed || emailCode !== EMAIL_CODE) throw cardRefusal('UCARD_CODE_INVALID');
      this.identities.set(account, { email, createdAt: this.conditions.now() });
    }
    return this.describe(account);
  }

  isKnown(account: TicketAccount): boolean {
    return this.identities.has(account);
  }

  describe(account: TicketAccount) {
    const identity = this.identities.get(account);
    // Null tells the caller that this account has not registered yet.
    if (!identity) return null;
    return {
      userId: String(account.userId),
      marudoUserId: '',
      legalName: '',
      englishName: '',
      phone: '',
      email: identity.email,
      createdAt: toTicketTime(identity.createdAt),
    };
  }
}

/**
 * User 42 gets ZANT42.
 */
export function inviteCodeOf({ userId }: TicketAccount): string {
  return `ZANT${userId}`;
}
