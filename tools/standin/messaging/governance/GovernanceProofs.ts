/*
 * Issues texts for a wallet to sign and later checks the signature against the stored text. A
 * subject binds each challenge to an object, an action and a hash of the parameters, so `check`
 * must be given the same subject as `challenge`. Challenges live in memory, from their issue until
 * the first attempt to use them.
 */
import { createHash, randomBytes } from 'node:crypto';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { isSignedBy } from '../../wallet-core/wallets';
import { type Fields, noteIn, textIn, wholeIn } from '../fields';
import type { Identities } from '../identity/Identities';
import type { Person } from '../people/People';

/**
 * Two minutes, in milliseconds.
 */
const LIFETIME = 2 * 60_000;

/** What somebody agrees to: one thing, done in one way. */
export type Subject = { objectId: string; action: string; parametersHash: string };

type Challenge = Subject & { person: Person; address: string; message: string; expiresAt: number };

/** Lets the wallet of an identity sign what concerns a group's life. */
export class GovernanceProofs {
  private readonly challenges = new Map<string, Challenge>();

  constructor(
    private readonly now: () => number,
    private readonly identities: Identities,
  ) {}

  /** Which wallet signs for the person. */
  addressOf(person: Person): string | undefined {
    // The first EVM wallet on the list signs. Its address is put in lower case, and
    // `requireAddress` compares exactly, so callers have to send it in lower case too.
    const wallet = this.identities.walletsOf(person).find(({ namespace }) => namespace === 'evm');
    return wallet?.address.toLowerCase();
  }

  /** Enrolments name the address in the text, too. */
  challenge(person: Person, subject: Subject, signingAddress: string, extra: string[] = []) {
    const address = this.requireAddress(person, signingAddress);
    const challengeId = randomBytes(32).toString('hex');
    const serverNow = this.now();
    const expiresAt = serverNow + LIFETIME;
    // The signature covers this text to the letter, order and line breaks included. The same
    // string is stored and returned, so what is checked is what the phone was shown.
    const message = [
      'Zanthorel IM governance authorization',
      'Domain: zanthorel.im.governance.v1',
      `Object: ${subject.objectId}`,
      `Action: ${subject.action}`,
      `Parameters SHA256: ${subject.parametersHash}`,
      ...extra,
      `Expires: ${new Date(expiresAt).toISOString()}`,
      `Challenge: ${challengeId}`,
    ].join('\n');
    this.challenges.set(challengeId, { ...subject, person, address, message, expiresAt });
    return {
      challengeId,
      ...subject,
      address,
      serverNow: new Date(serverNow).toISOString(),
      expiresAt: new Date(expiresAt).toISOString(),
      message,
    };
  }

  /** Fails unless this very thing was signed for; each text serves once. */
  async check(person: Person, subject: Subject, proof: unknown): Promise<void> {
    const { challengeId, signature } = (proof ?? {}) as Record<string, string | undefined>;
    const challenge = this.challenges.get(challengeId ?? '');
    // Deleted before anything is checked: a failed attempt uses the challenge up as well, and two
    // requests at once can't both pass while the signature is awaited.
    this.challenges.delete(challengeId ?? '');
    // The stored person must be the same object as the one asking. At the exact moment of expiry
    // the challenge is already void.
    const isMeant =
      challenge?.person === person &&
      challenge.expiresAt > this.now() &&
      challenge.objectId === subject.objectId &&
      challenge.action === subject.action &&
      challenge.parametersHash === subject.parametersHash;
    // The address and message come from the stored challenge, not from the proof, which supplies
    // just the id and the signature.
    if (!isMeant || !(await isSignedBy(challenge.address, challenge.message, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'GOV_PROOF_INVALID');
    }
  }

  private requireAddress(person: Person, signingAddress: string): string {
    const address = this.addressOf(person);
    if (address && address === signingAddress) return address;
    throw new ApiRefusal(403, ApiCode.permission, 'GOV_SIGNER_NOT_LINKED');
  }
}

/** Stands for all that a change says, so that a signature is good for nothing else. */
export function hashParameters(objectId: string, action: string, fields: Fields): string {
  // The order of the keys is part of the hash, so moving one changes every result. `requestId` and
  // `expectedVersion` must be there; the other three fall back to empty text, so leaving one out
  // hashes like sending it empty.
  const canonical = JSON.stringify({
    groupId: objectId,
    action,
    requestId: textIn(fields, 'requestId', 64),
    expectedVersion: wholeIn(fields, 'expectedVersion', 0, Number.MAX_SAFE_INTEGER),
    targetUserId: noteIn(fields, 'targetUserId'),
    reason: noteIn(fields, 'reason'),
    confirmation: noteIn(fields, 'confirmation'),
  });
  const escaped = canonical.replace(
    /[<>&\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
  return createHash('sha256').update(escaped).digest('hex');
}

/**
 * Takes the form that `hashParameters` returns, 64 hex digits in lower case; capitals are refused.
 * Whether the hash fits the other fields isn't checked here.
 */
export function hashIn(fields: Fields): string {
  const hash = textIn(fields, 'parametersHash', 64);
  if (/^[0-9a-f]{64}$/.test(hash)) return hash;
  throw invalidRequest('parametersHash is no hash');
}
