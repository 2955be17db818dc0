import { randomBytes } from 'node:crypto';
import { isAddress, isHex, verifyMessage } from 'viem';
import type { Conditions } from '../conditions';
import { isRecord, type StandinRequest } from '../http';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';

type SignIn = { address: string; userId: number };

const SESSION_LIFETIME = 24 * 60 * 60_000;

/** People signed in on the maker's pages; the same token opens their funds account. */
export class PageSignIns {
  private readonly signIns = new Map<string, SignIn>();

  constructor(private readonly conditions: Conditions) {}

  static textFor(address: string): string {
    return `Sign in to Zanthorel events\nAddress: ${address}`;
  }

  async signIn(request: unknown): Promise<unknown> {
    const { address, signature } = isRecord(request) ? request : {};
    if (
      typeof address !== 'string' ||
      !isAddress(address, { strict: false }) ||
      !isHex(signature)
    ) {
      throw invalidRequest('A sign-in needs an address and a signature');
    }
    const message = PageSignIns.textFor(address);
    if (!(await verifyMessage({ address, message, signature }))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Signature invalid');
    }
    const token = randomBytes(24).toString('base64url');
    this.signIns.set(token, { address: address.toLowerCase(), userId: 7000 + this.signIns.size });
    return { token };
  }

  /** The funds session that goes with a token, for the address it was given to. */
  restore(request: StandinRequest, body: unknown): unknown {
    const accessToken = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1] ?? '';
    const signIn = this.signIns.get(accessToken);
    if (!signIn || !isRecord(body) || body.address !== signIn.address) {
      throw new ApiRefusal(401, ApiCode.loginExpired, 'Login expired');
    }
    const expiresAt = new Date(this.conditions.now() + SESSION_LIFETIME).toISOString();
    return { accessToken, ...signIn, expiresAt };
  }
}
