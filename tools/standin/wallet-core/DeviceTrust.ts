import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { Conditions } from '../conditions';
import { parseJson, type StandinRequest } from '../http';
import { readTexts } from '../ticket/orderRequests';
import type { Session } from './deviceProof';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';
import { OwnerChallenges } from './OwnerChallenges';
import type { Sessions } from './sessions';
import type { WalletRegistry } from './wallets';

const COOLDOWN = 24 * 60 * 60;

type Installation = {
  deviceId: string;
  deviceName: string;
  /** It has shown that it holds its device key. */
  isProved: boolean;
  trustedAfter: number | null;
  isRevoked: boolean;
  lastSeenAt: number;
};

type Asked = { address: string; targetDeviceId: string; action: 'trust' | 'revoke' };

/** How far the owner of an address trusts the installations that use it. */
export class DeviceTrust {
  private readonly byAddress = new Map<string, Installation[]>();
  private readonly asked = new Map<string, Asked>();
  private readonly challenges: OwnerChallenges;

  constructor(
    private readonly conditions: Conditions,
    private readonly sessions: Sessions,
    private readonly wallets: WalletRegistry,
  ) {
    this.challenges = new OwnerChallenges(conditions, OWNERSHIP_TITLES.device);
  }

  list(session: Session, request: StandinRequest) {
    const addressId = request.query.get('walletAddressId') ?? '';
    const { address } = this.wallets.getAddress(session.accountId, addressId);
    const devices = this.installationsOf(address, session).map((each) =>
      this.describe(each, session),
    );
    return { devices, cooldownSeconds: COOLDOWN, truncated: false };
  }

  challenge(session: Session, request: StandinRequest) {
    const { walletAddressId, targetDeviceId, action } = readTexts(parseJson(request.body));
    if (!walletAddressId || !targetDeviceId || (action !== 'trust' && action !== 'revoke')) {
      throw invalidRequest('Which device?');
    }
    const { address } = this.wallets.getAddress(session.accountId, walletAddressId);
    this.requireOpen(address, session, targetDeviceId, action);
    const target = `device:${targetDeviceId}`;
    const signer = { address, addressId: walletAddressId };
    const challenge = this.challenges.issue(session, signer, `device-${action}`, target);
    this.asked.set(challenge.challengeId, { address, targetDeviceId, action });
    return { ...challenge, walletAddressId, targetDeviceId, action };
  }

  async complete(session: Session, request: StandinRequest) {
    const { challengeId = '', signature } = readTexts(parseJson(request.body));
    const asked = this.asked.get(challengeId);
    this.asked.delete(challengeId);
    if (!asked) throw new ApiRefusal(400, ApiCode.refused, 'Device challenge unknown');
    await this.challenges.close(asked, challengeId, signature);
    const { address, targetDeviceId, action } = asked;
    const installation = this.requireOpen(address, session, targetDeviceId, action);
    if (action === 'trust') {
      installation.trustedAfter = this.conditions.now() + COOLDOWN * 1000;
    } else {
      installation.isRevoked = true;
      installation.trustedAfter = null;
      this.sessions.end(targetDeviceId);
    }
    return this.describe(installation, session);
  }

  /** Whoever signs in anew after it was revoked is a new installation to the owner. */
  private installationsOf(address: string, { deviceId }: Session): Installation[] {
    const key = address.toLowerCase();
    const known = this.byAddress.get(key) ?? [this.install('7001', 'Second phone', true)];
    this.byAddress.set(key, known);
    const current = known.find((each) => each.deviceId === deviceId);
    if (!current) known.unshift(this.install(deviceId, 'This phone', false));
    else current.isRevoked = false;
    return known;
  }

  private install(deviceId: string, deviceName: string, isProved: boolean): Installation {
    const lastSeenAt = this.conditions.now();
    return { deviceId, deviceName, isProved, trustedAfter: null, isRevoked: false, lastSeenAt };
  }

  private requireOpen(
    address: string,
    session: Session,
    targetDeviceId: string,
    action: Asked['action'],
  ): Installation {
    const installation = this.installationsOf(address, session).find(
      ({ deviceId }) => deviceId === targetDeviceId,
    );
    const isOpen =
      installation &&
      !installation.isRevoked &&
      (action === 'revoke' || (installation.isProved && installation.trustedAfter === null));
    if (!isOpen) throw new ApiRefusal(409, ApiCode.refused, 'The device is not open to this');
    return installation;
  }

  private describe(installation: Installation, session: Session) {
    const { deviceId, deviceName, isProved, trustedAfter, isRevoked, lastSeenAt } = installation;
    return {
      deviceId,
      deviceName,
      platform: 'android',
      current: deviceId === session.deviceId,
      familiar: trustedAfter !== null,
      trusted: trustedAfter !== null && trustedAfter <= this.conditions.now(),
      revoked: isRevoked,
      sameDeviceClue: false,
      environmentState: isProved ? 'physical_reported' : 'unknown',
      proofLevel: isProved ? 'key_possession' : 'client_reported',
      lastSeenAt: new Date(lastSeenAt).toISOString(),
      trustedAfter: trustedAfter === null ? null : new Date(trustedAfter).toISOString(),
    };
  }
}
