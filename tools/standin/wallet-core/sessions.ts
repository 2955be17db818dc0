import { randomBytes, randomInt } from 'node:crypto';
import type { Conditions } from '../conditions';
import { isRecord, parseJson, type StandinRequest } from '../http';
import { isDeviceSignature, stableId } from './deviceKey';
import { checkDeviceProof, type Session } from './deviceProof';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';

const CHALLENGE_LIFETIME = 2 * 60_000;
const ACCESS_LIFETIME = 30 * 60_000;

/** Signs devices in and checks what they send, as strictly as the real service does. */
export class Sessions {
  private readonly challenges = new Map<string, { devicePublicKey: string; expiresAt: number }>();
  private readonly accessTokens = new Map<string, { session: Session; expiresAt: number }>();
  private readonly refreshTokens = new Map<string, Session>();
  private readonly usedNonces = new Set<string>();
  private readonly revoked = new Set<Session>();
  private readonly ended = new Set<Session>();

  constructor(private readonly conditions: Conditions) {}

  /** Of every device that is signed in. */
  revoke(): void {
    for (const { session } of this.accessTokens.values()) this.revoked.add(session);
  }

  /** By its own id or its device's. It can't be renewed: only the device's key opens another one. */
  end(id: string): void {
    for (const session of this.refreshTokens.values()) {
      if (session.sessionId === id || session.deviceId === id) this.ended.add(session);
    }
  }

  challenge(request: StandinRequest): unknown {
    const { devicePublicKey } = readTexts(request, ['devicePublicKey']);
    const challenge = randomText();
    this.challenges.set(challenge, {
      devicePublicKey,
      expiresAt: this.conditions.now() + CHALLENGE_LIFETIME,
    });
    return { challenge };
  }

  signIn(request: StandinRequest): unknown {
    const { devicePublicKey, challenge, signature } = readTexts(request, [
      'devicePublicKey',
      'challenge',
      'signature',
    ]);
    const known = this.challenges.get(challenge);
    this.challenges.delete(challenge);
    if (
      !known ||
      known.devicePublicKey !== devicePublicKey ||
      known.expiresAt < this.conditions.now()
    ) {
      throw new ApiRefusal(400, ApiCode.permission, 'Challenge unknown or expired');
    }
    if (!isDeviceSignature(devicePublicKey, challenge, signature)) {
      throw new ApiRefusal(403, ApiCode.permission, 'Device signature invalid');
    }
    return this.grant(openSession(devicePublicKey));
  }

  /** A refresh token serves once. The session goes on; one that was revoked comes back as another. */
  refresh(request: StandinRequest): unknown {
    const { refreshToken } = readTexts(request, ['refreshToken']);
    const session = this.refreshTokens.get(refreshToken);
    if (!session) throw new ApiRefusal(401, ApiCode.loginExpired, 'Login expired');
    checkDeviceProof(request, session, this.usedNonces, this.conditions.now());
    if (this.ended.has(session)) throw sessionEnded();
    this.refreshTokens.delete(refreshToken);
    return this.grant(this.revoked.has(session) ? openSession(session.devicePublicKey) : session);
  }

  /** The session that a request belongs to: its token, and the proof that its device sent it. */
  require(request: StandinRequest): Session {
    const session = this.findByToken(request);
    checkDeviceProof(request, session, this.usedNonces, this.conditions.now());
    return this.requireLive(session);
  }

  /** For services that ask for no proof. */
  identify(request: StandinRequest): Session {
    return this.requireLive(this.findByToken(request));
  }

  private findByToken(request: StandinRequest): Session {
    const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1] ?? '';
    const access = this.accessTokens.get(token);
    if (access && access.expiresAt >= this.conditions.now()) return access.session;
    throw new ApiRefusal(401, ApiCode.loginExpired, 'Login expired');
  }

  private requireLive(session: Session): Session {
    if (this.revoked.has(session) || this.ended.has(session)) throw sessionEnded();
    return session;
  }

  private grant(session: Session): unknown {
    const claims = Buffer.from(JSON.stringify({ sessionId: session.sessionId }));
    const accessToken = `standin.${claims.toString('base64url')}.${randomText()}`;
    const refreshToken = randomText();
    const expiresAt = this.conditions.now() + ACCESS_LIFETIME;
    this.accessTokens.set(accessToken, { session, expiresAt });
    this.refreshTokens.set(refreshToken, session);
    const { accountId, deviceId, sessionId } = session;
    const accessTokenExpiresIn = ACCESS_LIFETIME / 1000;
    return { accessToken, refreshToken, accessTokenExpiresIn, accountId, deviceId, sessionId };
  }
}

function openSession(devicePublicKey: string): Session {
  return {
    sessionId: String(randomInt(1_000_000, 2 ** 47)),
    accountId: stableId('account', devicePublicKey),
    deviceId: stableId('device', devicePublicKey),
    devicePublicKey,
  };
}

function sessionEnded(): ApiRefusal {
  return new ApiRefusal(403, ApiCode.sessionEnded, 'Wallet app session revoked');
}

function randomText(): string {
  return randomBytes(24).toString('base64url');
}

function readTexts<Name extends string>(
  request: StandinRequest,
  names: readonly Name[],
): Record<Name, string> {
  const body = parseJson(request.body);
  const entries = names.map((name) => {
    const value = isRecord(body) ? body[name] : undefined;
    if (typeof value !== 'string' || !value) throw invalidRequest(`${name} is missing`);
    return [name, value];
  });
  return Object.fromEntries(entries);
}
