/*
 * Turns a wallet session into access to a funds account by way of a signed message, and keeps the
 * bearer tokens that result. A client first tries to resume; if that asks for verification, it
 * requests a challenge, signs its message and completes it, which records a proof and opens a
 * token. Proofs are kept apart from tokens, so a later resume can open a new token without a
 * signature. Requests for the account itself are then resolved by their token alone. All of this
 * state lives in memory.
 */
import { randomBytes } from 'node:crypto';
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type StandinRequest } from '../http';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal, invalidRequest } from '../wallet-core/envelope';
import type { Sessions } from '../wallet-core/sessions';
import { isSignedBy, type WalletRegistry } from '../wallet-core/wallets';
import type { TicketAccount } from './TicketAccount';
import type { TicketAccounts } from './TicketAccounts';
import { toTicketTime } from './ticketTime';

type Challenge = { message: string; expiresAt: number; session: Session; address: string };
type Token = { account: TicketAccount; expiresAt: number };

const CHALLENGE_LIFETIME = 5 * 60_000;

/** Opens people's funds accounts to those who sign with the address's key. */
export class FundsLogins {
  private readonly tokens = new Map<string, Token>();
  private readonly challenges = new Map<string, Challenge>();
  /** Addresses that a wallet account has signed for; it needn't do so again. */
  private readonly proofs = new Set<string>();

  constructor(
    private readonly conditions: Conditions,
    private readonly sessions: Sessions,
    private readonly wallets: WalletRegistry,
    private readonly accounts: TicketAccounts,
  ) {}

  /** A session without a signature, where there has been one. */
  resume(request: StandinRequest): unknown {
    const session = this.sessions.identify(request);
    const { address } = this.findAddress(session, request);
    if (!this.conditions.ticket.account) {
      return { emptyAccount: true, verificationRequired: false, session: null };
    }
    // The proof belongs to the wallet account and address, not to one device session, so another
    // session of the same account can resume on it.
    const isProved = this.proofs.has(`${session.accountId} ${address}`);
    return {
      emptyAccount: false,
      verificationRequired: !isProved,
      session: isProved ? this.open(address) : null,
    };
  }

  challenge(request: StandinRequest): unknown {
    const session = this.sessions.identify(request);
    const { id, address } = this.findAddress(session, request);
    const challengeId = randomBytes(32).toString('hex');
    const expiresAt = this.conditions.now() + CHALLENGE_LIFETIME;
    // The wallet must sign exactly this text. The stored copy is what complete verifies against,
    // so a client that changes a space or the order of lines gets its signature refused.
    const message = [
      'Zanthorel funds wallet ownership',
      'Operation: funds-login',
      'Target: ticket-funds',
      `Account: ${session.accountId}`,
      `Device: ${session.deviceId}`,
      `Session: ${session.sessionId}`,
      `Wallet address ID: ${id}`,
      'Namespace: evm',
      `Address: ${address}`,
      `Expires: ${toTicketTime(expiresAt)}`,
      `Challenge: ${challengeId}`,
    ].join('\n');
    this.challenges.set(challengeId, { message, expiresAt, session, address });
    return {
      challengeId,
      message,
      expiresAt: toTicketTime(expiresAt),
      walletAddressId: id,
      address,
      namespace: 'evm',
      operation: 'funds-login',
      target: 'ticket-funds',
    };
  }

  /** A challenge serves once, for the device session that asked for it. */
  async complete(request: StandinRequest): Promise<unknown> {
    const session = this.sessions.identify(request);
    const { challengeId, signature } = readBody(request);
    const challenge = this.challenges.get(String(challengeId));
    // Removed before anything is checked, and before the wait for the signature check: a failed
    // try uses the challenge up as well, and two requests at once can't both complete it.
    this.challenges.delete(String(challengeId));
    // Sessions are compared as objects, so this relies on identify returning the same object for
    // the same session. An unknown challenge has no session and fails here too.
    if (challenge?.session !== session || challenge.expiresAt < this.conditions.now()) {
      throw new ApiRefusal(400, ApiCode.permission, 'Challenge unknown or expired');
    }
    const { address, message } = challenge;
    if (!(await isSignedBy(address, message, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Wallet signature invalid');
    }
    this.proofs.add(`${session.accountId} ${address}`);
    return this.open(address);
  }

  /** Says how long a token still lasts. */
  restore(request: StandinRequest): unknown {
    const { accessToken, account, expiresAt } = this.require(request);
    // The address must match the account's as it was opened, which is lowercase after a login
    // through this class. The expiry is reported as it stands and not extended.
    if (readBody(request).address !== account.address) throw loginExpired();
    return toSession(accessToken, account, expiresAt);
  }

  open(address: string) {
    const accessToken = randomBytes(24).toString('base64url');
    const account = this.accounts.open(address);
    // sessionLife is in seconds: 900 would make a token last 900000 ms. It is read at opening, so
    // changing it later leaves existing tokens as they are.
    const expiresAt = this.conditions.now() + this.conditions.ticket.sessionLife * 1000;
    this.tokens.set(accessToken, { account, expiresAt });
    return toSession(accessToken, account, expiresAt);
  }

  /** The token is all that these services ask for. */
  require(request: StandinRequest): Token & { accessToken: string } {
    const accessToken = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1] ?? '';
    const token = this.tokens.get(accessToken);
    const isLive = token && token.expiresAt > this.conditions.now();
    // Switching the account condition off refuses even tokens that haven't expired, but keeps
    // them; they work again once it is back on, if there is time left.
    if (!isLive || !this.conditions.ticket.account) throw loginExpired();
    return { accessToken, ...token };
  }

  /** Who has signed gets a new one without signing again. */
  refuseTokens(): void {
    this.tokens.clear();
  }

  end(): void {
    this.tokens.clear();
    // Without the proofs, the next resume asks for a signature again.
    this.proofs.clear();
  }

  private findAddress({ accountId }: Session, request: StandinRequest) {
    const { walletAddressId } = readBody(request);
    const entry = this.wallets
      .list(accountId)
      .flatMap(({ addresses }) => addresses)
      .find(({ id, namespace }) => namespace === 'evm' && Number(id) === walletAddressId);
    if (!entry) throw invalidRequest('Unknown wallet address');
    // Lowercase, so that proofs and accounts have one key for an address however the registry
    // writes it.
    return { id: Number(entry.id), address: entry.address.toLowerCase() };
  }
}

function readBody(request: StandinRequest): Record<string, unknown> {
  // A body that isn't an object counts as empty, so its fields are undefined and the callers' own
  // checks refuse it.
  const body = parseJson(request.body);
  return isRecord(body) ? body : {};
}

function loginExpired(): ApiRefusal {
  return new ApiRefusal(401, ApiCode.loginExpired, 'Login expired');
}

function toSession(accessToken: string, { userId, address }: TicketAccount, expiresAt: number) {
  return { accessToken, userId, address, expiresAt: new Date(expiresAt).toISOString() };
}
