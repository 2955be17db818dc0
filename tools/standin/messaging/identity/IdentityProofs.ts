/*
 * Ties wallets to people by signatures. A challenge settles in advance which person the proof
 * leads to and gives out a message to sign. Completing it checks the signature, records the wallet
 * for that person and, except for prepare-social, turns the device into that person. Selecting a
 * wallet that has a proof already can skip the signing. Open challenges are held here under their
 * random ids, while results go to Identities and the WalletRegistry.
 */
import { randomBytes } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import type { WalletAddress, WalletRegistry } from '../../wallet-core/wallets';
import type { Person } from '../people/People';
import type { Identities } from './Identities';
import { isSignedByWallet } from './isSignedByWallet';

export const IDENTITY_OPERATIONS = ['connect', 'switch', 'bind', 'prepare-social'] as const;

type Operation = (typeof IDENTITY_OPERATIONS)[number];

/**
 * Wallet, operation and person are fixed when the challenge is made, so complete doesn't take them
 * from its caller.
 */
type Challenge = {
  accountId: string;
  operation: Operation;
  wallet: WalletAddress;
  /** Whom the proof leads to. */
  person: Person;
  /**
   * Kept word for word, because the signature is checked against exactly this text.
   */
  message: string;
  expiresAt: number;
};

/** Lets wallets prove by a signature who their device is. */
export class IdentityProofs {
  /** Whether wallets that are known to belong to a device must sign again when it turns to them. */
  asksAlways = false;
  /** Of new challenges, in milliseconds. */
  challengeLife = 5 * 60_000;
  private readonly challenges = new Map<string, Challenge>();

  constructor(
    private readonly conditions: Conditions,
    private readonly wallets: WalletRegistry,
    private readonly identities: Identities,
  ) {}

  challenge(accountId: string, walletAddressId: string, operation: Operation) {
    const wallet = this.wallets.getAddress(accountId, walletAddressId);
    const { namespace, address } = wallet;
    // Stops other chains before anything is stored; isSignedByWallet would check whatever isn't
    // tron in the same way as evm.
    if (namespace !== 'evm' && namespace !== 'tron') throw invalidRequest('No such proofs');
    // Refuses an unfit bind with 409, and then no challenge is stored.
    const person = this.choosePerson(accountId, wallet, operation);
    const challengeId = randomBytes(16).toString('hex');
    const message = `Zanthorel messaging identity\nAddress: ${address}\nChallenge: ${challengeId}`;
    const expiresAt = this.conditions.now() + this.challengeLife;
    const challenge = { accountId, operation, wallet, person, message, expiresAt };
    this.challenges.set(challengeId, challenge);
    return {
      challengeId,
      message,
      namespace,
      address,
      expiresAt: new Date(expiresAt).toISOString(),
      targetSocialUid: person.socialUid,
    };
  }

  /** A challenge serves once, whatever comes of it. */
  async complete(accountId: string, challengeId: string, signature: string) {
    const challenge = this.challenges.get(challengeId);
    // Deleted before the checks, so a late call, another account or a wrong signature uses it up
    // too and a new one has to be asked for. Since this also comes before the await, a second call
    // can't use the challenge while the first is still being checked.
    this.challenges.delete(challengeId);
    if (challenge?.accountId !== accountId || challenge.expiresAt < this.conditions.now()) {
      throw new ApiRefusal(400, ApiCode.refused, 'Identity challenge unknown or expired');
    }
    const { wallet, person, message, operation } = challenge;
    if (!(await isSignedByWallet(wallet, message, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Wallet signature invalid');
    }
    this.wallets.noteProof(accountId, wallet.id);
    // Does nothing for a wallet that already has an owner, so a wallet doesn't move from one
    // person to another here.
    this.identities.addWallet(person, wallet);
    // A wallet that is being set up isn't in use yet.
    if (operation === 'prepare-social') {
      // Describes the person to whom the wallet leads, while find(accountId) still gives whoever
      // the device was.
      return { ...this.identities.describe(person), prepared: true };
    }
    this.identities.enter(accountId, person);
    return this.identities.describe(person);
  }

  /** Turns a device to another of its wallets, without a signature if that wallet has given one. */
  select(accountId: string, walletAddressId: string, expectedSocialUid: string) {
    // The caller names whom it takes the device to be. A device that has become nobody yet gives
    // undefined, which equals no string, and is refused too.
    if (this.identities.find(accountId)?.socialUid !== expectedSocialUid) {
      throw new ApiRefusal(409, ApiCode.refused, 'The identity has changed meanwhile');
    }
    const wallet = this.wallets.getAddress(accountId, walletAddressId);
    // Nothing has been changed at this point: the caller has to go through challenge and complete
    // instead.
    if (this.asksAlways || !wallet.ownershipVerifiedAt) return { proofRequired: true };
    const person = this.identities.ownerOrNewOf(wallet);
    this.identities.addWallet(person, wallet);
    this.identities.enter(accountId, person);
    return { proofRequired: false, identity: this.identities.describe(person) };
  }

  /**
   * Bind needs a current person without wallets and a wallet without an owner. Connect gives an
   * unowned wallet to the current person, even one who has others. Otherwise the wallet decides:
   * so switch with an unowned wallet leads to the person whom its address makes, where connect
   * would keep the current one.
   */
  private choosePerson(accountId: string, wallet: WalletAddress, operation: Operation): Person {
    const current = this.identities.find(accountId);
    const owner = this.identities.ownerOf(wallet);
    if (operation === 'bind') {
      if (current && !owner && this.identities.walletsOf(current).length === 0) return current;
      throw new ApiRefusal(409, ApiCode.refused, 'The wallet or the device has an identity');
    }
    if (operation === 'connect' && current && !owner) return current;
    return this.identities.ownerOrNewOf(wallet);
  }
}
