import { MARUDO_PRODUCTION_HOSTS, MARUDO_TEST_HOST, PRODUCT_DOMAIN } from '@/config/deployment';
import { isRecord } from '../http';
import type { FundsLogins } from '../ticket/FundsLogins';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';
import { isSignedBy } from './wallets';

const SIGN_IN = /^(\S+) wants you to sign in with your Ethereum account:$/;

const isOwnSite = (host: string) =>
  [PRODUCT_DOMAIN, MARUDO_TEST_HOST, ...MARUDO_PRODUCTION_HOSTS].includes(host) ||
  host.endsWith(`.${PRODUCT_DOMAIN}`);

/** People signed in on the maker's pages; the same token opens their funds account. */
export class PageSignIns {
  constructor(private readonly funds: FundsLogins) {}

  async signIn(request: unknown): Promise<unknown> {
    const { text, signature } = isRecord(request) ? request : {};
    if (typeof text !== 'string') throw invalidRequest('A sign-in needs its text');
    const [header = '', address = ''] = text.split('\n');
    if (!isOwnSite(SIGN_IN.exec(header)?.[1] ?? '')) {
      throw new ApiRefusal(403, ApiCode.permission, 'A sign-in to another site');
    }
    if (!(await isSignedBy(address, text, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Signature invalid');
    }
    return { token: this.funds.open(address.toLowerCase()).accessToken };
  }
}
