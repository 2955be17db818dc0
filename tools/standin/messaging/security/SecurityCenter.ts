import { randomInt } from 'node:crypto';
import type { Conditions } from '../../conditions';
import type { Session } from '../../wallet-core/deviceProof';
import type { Sessions } from '../../wallet-core/sessions';
import type { Person } from '../people/People';
import { SecurityAccount } from './SecurityAccount';

type Refusal = { reason: string; retryAt?: string };

/** Another person's recovery that somebody has to judge. */
export type Review = {
  person: Person;
  requestId: string;
  askedAt: number;
  reason: string;
  evidenceRef: string;
};

/** The security of all accounts, and what a test lets happen to them. */
export class SecurityCenter {
  /** Permissions that everybody lacks, by action. */
  readonly refusals = new Map<string, Refusal>();
  /** Who judges recoveries. */
  readonly reviewers = new Set<Person>();
  readonly reviews: Review[] = [];
  private readonly accounts = new Map<Person, SecurityAccount>();

  constructor(
    private readonly conditions: Conditions,
    private readonly sessions: Sessions,
  ) {}

  accountOf(person: Person): SecurityAccount {
    const account = this.accounts.get(person) ?? new SecurityAccount(() => this.conditions.now());
    this.accounts.set(person, account);
    return account;
  }

  /** Signs another phone in; it waits for approval. Gives its id. */
  addPhone(person: Person, model = 'Second phone'): string {
    const [deviceId = '', accountId = '', sessionId = ''] = Array.from({ length: 3 }, () =>
      String(randomInt(1_000_000, 2 ** 47)),
    );
    this.accountOf(person).meet({ deviceId, accountId, sessionId }, model);
    return deviceId;
  }

  /** So that there is more than one page. */
  addLogins(person: Person, count: number, result = 'success'): void {
    const account = this.accountOf(person);
    const { deviceId = '1', sessionId = '1' } = account.sessions[0] ?? {};
    for (let index = 0; index < count; index += 1) {
      account.note({ kind: 'refresh', result, deviceId, sessionId }).read = true;
    }
  }

  /** The account is another one than the phone has seen. */
  change(person: Person): void {
    this.accountOf(person).version += 1;
  }

  askForReview(person: Person, reason: string): void {
    const requestId = `recovery-${this.reviews.length + 1}`;
    const askedAt = this.conditions.now();
    this.reviews.push({ person, requestId, askedAt, reason, evidenceRef: 'ticket-1' });
  }

  shutOut(id: string | null): void {
    if (id) this.sessions.end(id);
  }

  refusalOf(action: string, account: SecurityAccount, session: Session): Refusal | null {
    const played = this.refusals.get(action);
    if (played) return played;
    const reason = account.refusalOf(action, session);
    return reason ? { reason } : null;
  }
}

/** A number, as the service's ids are. */
export function socialAccountIdOf(person: Person): number {
  return Number(person.socialUid.slice(2));
}
