import { isRecord } from '../http';
import type { FundsLogins } from '../ticket/FundsLogins';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';
import { isSignedBy } from './wallets';

/** People signed in on the maker's pages; the same token opens their funds account. */
export class PageSignIns {
  constructor(private readonly funds: FundsLogins) {}

  async signIn(request: unknown): Promise<unknown> {
    const { address, signature } = isRecord(request) ? request : {};
    if (typeof address !== 'string') throw invalidRequest('A sign-in needs an address');
    const message = `Sign in to Zanthorel events\nAddress: ${address}`;
    if (!(await isSignedBy(address, message, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Signature invalid');
    }
    return { token: this.funds.open(address.toLowerCase()).accessToken };
  }
}
