/*
 * Guards a money operation: finds the session and the security account behind the request and
 * throws with 403 when the centre gives a reason to refuse.
 */
import type { StandinRequest } from '../../http';
import type { Sessions } from '../../wallet-core/sessions';
import type { Person } from '../people/People';
import type { MoneyOperation } from '../security/SecurityAccount';
import type { SecurityCenter } from '../security/SecurityCenter';
import { refuseMoney } from './refuseMoney';

/** Nobody moves money whom the security centre has taken the right to. */
export class MoneyRights {
  constructor(
    private readonly center: SecurityCenter,
    private readonly sessions: Sessions,
  ) {}

  require(person: Person, request: StandinRequest, operation: MoneyOperation): void {
    const session = this.sessions.identify(request);
    const account = this.center.accountOf(person);
    account.meet(session);
    // Whatever the reason, the caller gets the same code; returning normally means the operation
    // may go on.
    if (this.center.refusalOf(operation, account, session)) {
      refuseMoney('SOCIAL_WALLET_SECURITY', 403);
    }
  }
}
