/*
 * Decides whether a mining challenge handed in from outside is acceptable. parseMiningChallenge
 * judges the form alone; requireLiveChallenge and requireChallengeFor then hold the parsed result
 * against the server's time and the device, so a parsed challenge isn't yet an accepted one. All
 * three refuse with the same error, code -32602.
 */
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { isRecord } from '@/api/isRecord';
import { createBridgeError } from '../../scripts/bridgeError';
import { hashText } from './getDeviceRiskIdentity';
import { parseUtcTime } from './parseUtcTime';

const MAX_LENGTH = 2048;
const MAX_LIFETIME_MS = 180_000;
/** The whole text, so that nothing can be signed along with it. */
const CHALLENGE = new RegExp(
  [
    '^Zanthorel MARUDO mining access v1',
    'Challenge: (?<id>[\\w-]{43})',
    'Subject: [1-9]\\d{0,18}',
    'Action: (?:register|start|claim)',
    'Device: (?<device>[0-9a-f]{64})',
    'Request: (?<request>[^\\r\\n]{1,128})',
    'Expires: (?<expires>[^\\r\\n]+)',
    'Nonce: [\\w-]{43}$',
  ].join('\\n'),
);

export interface MiningChallenge {
  challengeId: string;
  challenge: string;
  /** Hash of the device that it was made for. */
  device: string;
  expiresAt: number;
}

const invalidChallenge = () => createBridgeError('MARUDO_MINING_INVALID_CHALLENGE', -32602);

export function parseMiningChallenge(value: unknown): MiningChallenge {
  const { challengeId, challenge, ...others } = isRecord(value) ? value : {};
  if (typeof challengeId !== 'string' || typeof challenge !== 'string') throw invalidChallenge();
  if (Object.keys(others).length > 0 || challenge.length > MAX_LENGTH) throw invalidChallenge();
  // Without a match `id` is undefined, which never equals the string `challengeId`, so the check
  // below refuses the text.
  const { id, device = '', request = '', expires } = CHALLENGE.exec(challenge)?.groups ?? {};
  const expiresAt = parseUtcTime(expires);
  if (id !== challengeId || !isRequestLabel(request) || expiresAt === null) {
    throw invalidChallenge();
  }
  return { challengeId, challenge, device, expiresAt };
}

function isRequestLabel(text: string): boolean {
  // The pattern counts UTF-16 units, this counts bytes: 50 characters of three bytes each pass the
  // pattern but make 150 bytes and are refused.
  const bytes = utf8ToBytes(text);
  const isPrintable = bytes.every((byte) => byte >= 32 && byte !== 127);
  return isPrintable && bytes.length >= 8 && bytes.length <= 128;
}

/** `now` is the server's. */
export function requireLiveChallenge({ expiresAt }: MiningChallenge, now: number): void {
  // An expiry equal to `now` is too late; one exactly 180,000 ms ahead still passes.
  if (expiresAt <= now || expiresAt > now + MAX_LIFETIME_MS) throw invalidChallenge();
}

export function requireChallengeFor({ device }: MiningChallenge, deviceId: string): void {
  if (device !== hashText(deviceId)) throw invalidChallenge();
}
