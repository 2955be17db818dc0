import { isMakersHost } from '@/config/makersHosts';
import { LOGIN_STATEMENT, readLoginHost } from '@/wallet/signing/loginTexts';
import { isRecord } from '../http';
import type { FundsLogins } from '../ticket/FundsLogins';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';
import { isSignedBy } from './wallets';

/** People signed in on the maker's pages; the same token opens their funds account. */
export class PageSignIns {
  constructor(private readonly funds: FundsLogins) {}

  async signIn(request: unknown): Promise<unknown> {
    const { text, signature } = isRecord(request) ? request : {};
    if (typeof text !== 'string') throw invalidRequest('A sign-in needs its text');
    const lines = text.split('\n');
    const [header = '', address = ''] = lines;
    // Without the statement it may be a text that was signed for messaging.
    if (!isMakersHost(readLoginHost(header) ?? '') || !lines.includes(LOGIN_STATEMENT)) {
      throw new ApiRefusal(403, ApiCode.permission, 'A sign-in to another site');
    }
    if (!(await isSignedBy(address, text, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Signature invalid');
    }
    return { token: this.funds.open(address.toLowerCase()).accessToken };
  }
}
