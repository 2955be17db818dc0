import { createHash, randomBytes } from 'node:crypto';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { isDeviceSignature } from './deviceKey';
import type { Session } from './deviceProof';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';

type Challenge = { text: string; deviceId: string; expiresAt: number };
type Access = { action: string; expiresAt: number };

const CHALLENGE_LIFETIME = 2 * 60_000;
const ACCESS_LIFETIME = 10 * 60_000;
const ACTIONS = ['register', 'start', 'claim'];

/** The mining service: its page asks for a challenge, the app trades it for access, once. */
export class Mining {
  private readonly challenges = new Map<string, Challenge & Access>();
  private readonly accesses = new Map<string, Access>();

  constructor(private readonly conditions: Conditions) {}

  status(): unknown {
    return { serverTime: new Date(this.conditions.now()).toISOString() };
  }

  challenge(request: unknown): unknown {
    const { action, deviceId } = isRecord(request) ? request : {};
    if (typeof deviceId !== 'string' || !ACTIONS.includes(String(action))) {
      throw invalidRequest('A challenge needs an action and a device');
    }
    const challengeId = randomText();
    const expiresAt = this.conditions.now() + CHALLENGE_LIFETIME;
    const text = [
      'Zanthorel MARUDO mining access v1',
      `Challenge: ${challengeId}`,
      'Subject: 1001',
      `Action: ${action}`,
      `Device: ${createHash('sha256').update(deviceId).digest('hex')}`,
      `Request: ${action}-${randomText().slice(0, 12)}`,
      `Expires: ${new Date(expiresAt).toISOString()}`,
      `Nonce: ${randomText()}`,
    ].join('\n');
    this.challenges.set(challengeId, { text, deviceId, expiresAt, action: String(action) });
    return { challengeId, challenge: text };
  }

  /** The device that is signed in must have signed the very text it was given. */
  grantAccess(session: Session, request: unknown): unknown {
    const { challengeId, challenge, signature } = isRecord(request) ? request : {};
    const issued = this.challenges.get(String(challengeId));
    this.challenges.delete(String(challengeId));
    if (!issued || issued.text !== challenge || issued.expiresAt <= this.conditions.now()) {
      throw new ApiRefusal(400, ApiCode.permission, 'Mining challenge unknown or expired');
    }
    if (!isDeviceSignature(session.devicePublicKey, issued.text, String(signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Device signature invalid');
    }
    const accessToken = randomText();
    const expiresAt = this.conditions.now() + ACCESS_LIFETIME;
    this.accesses.set(accessToken, { action: issued.action, expiresAt });
    return {
      accessToken,
      expiresAt: new Date(expiresAt).toISOString(),
      deviceId: issued.deviceId,
    };
  }

  /** What the page wanted the access for. */
  act(request: unknown): unknown {
    const token = isRecord(request) ? String(request.accessToken) : '';
    const access = this.accesses.get(token);
    this.accesses.delete(token);
    if (!access || access.expiresAt <= this.conditions.now()) {
      throw new ApiRefusal(403, ApiCode.permission, 'No mining access');
    }
    return { done: access.action };
  }
}

/** 43 characters. */
function randomText(): string {
  return randomBytes(32).toString('base64url');
}
