/*
 * Keeps the wallets of each account in memory and records when ownership of an address was proved.
 * A proof takes two calls: challengeOwner stores a message under the wallet's id, then verifyOwner
 * checks a signature of that stored message and stamps the address. noteProof stamps it directly,
 * without looking at a signature here. The methods hand out the stored objects themselves, so a
 * later change also shows in results returned before.
 */
import { randomBytes } from 'node:crypto';
import { type Hex, isAddress, isHex, verifyMessage } from 'viem';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { ApiCode, ApiRefusal, invalidRequest } from './envelope';

export type WalletAddress = {
  id: string;
  namespace: string;
  address: string;
  ownershipVerifiedAt: string | null;
};

type RegisteredWallet = {
  id: string;
  name: string;
  source: string;
  status: 'active';
  isDefault: boolean;
  /**
   * A tuple of exactly one, so `[entry]` can be taken from it without a check for undefined.
   */
  addresses: [WalletAddress];
};

type Challenge = { message: string; expiresAt: number };

/**
 * In milliseconds, like conditions.now(): 300,000.
 */
const CHALLENGE_LIFETIME = 5 * 60_000;

/** The registry of the wallets of each account, with proofs of who owns an address. */
export class WalletRegistry {
  private readonly wallets = new Map<string, RegisteredWallet[]>();
  private readonly challenges = new Map<string, Challenge>();
  /**
   * Shared by all accounts, so a wallet id is unique in the whole registry and can key the
   * challenges without the account. The first wallet gets 1001.
   */
  private lastId = 1000;

  constructor(private readonly conditions: Conditions) {}

  list(accountId: string): RegisteredWallet[] {
    // The empty array for an unknown account isn't stored, so register has to put its own array
    // into the map.
    return this.wallets.get(accountId) ?? [];
  }

  register(accountId: string, registration: unknown): RegisteredWallet {
    if (!isRecord(registration)) throw invalidRequest('Wallet is missing');
    const { name, source, address, isDefault } = registration;
    if (typeof name !== 'string' || typeof address !== 'string' || !address) {
      throw invalidRequest('Wallet needs a name and an address');
    }
    if (source !== 'created' && source !== 'imported') throw invalidRequest('Unknown source');

    const owned = this.list(accountId);
    // A second registration of an address returns the wallet as it stands: the new name, source
    // and isDefault are ignored, and no id is used up.
    const known = owned.find(({ addresses: [entry] }) => sameAddress(entry.address, address));
    if (known) return known;

    this.lastId += 1;
    const id = String(this.lastId);
    const namespace = namespaceOf(address);
    // An account's first wallet is its default whatever the request says. The address id is the
    // wallet id with a 1 appended: wallet 1001 has address 10011.
    const wallet: RegisteredWallet = {
      id,
      name,
      source,
      status: 'active',
      isDefault: owned.length === 0,
      addresses: [{ id: `${id}1`, namespace, address, ownershipVerifiedAt: null }],
    };
    this.wallets.set(accountId, [...owned, wallet]);
    // Has to follow the storing: makeDefault walks the stored list and would otherwise leave the
    // account with no default.
    if (isDefault === true) this.makeDefault(accountId, wallet);
    return wallet;
  }

  update(accountId: string, id: string, changes: unknown): RegisteredWallet {
    const wallet = this.get(accountId, id);
    if (!isRecord(changes)) throw invalidRequest('Changes are missing');
    if (typeof changes.name === 'string') wallet.name = changes.name;
    // A false is ignored; a wallet stops being the default only when another is chosen.
    if (changes.isDefault === true) this.makeDefault(accountId, wallet);
    return wallet;
  }

  get(accountId: string, id: string): RegisteredWallet {
    const wallet = this.list(accountId).find((item) => item.id === id);
    if (!wallet) throw new ApiRefusal(404, ApiCode.missing, 'Wallet not found');
    return wallet;
  }

  challengeOwner(accountId: string, id: string): unknown {
    const [{ address }] = this.get(accountId, id).addresses;
    const challenge = randomBytes(24).toString('base64url');
    const message = [
      'Zanthorel wallet ownership verification',
      `Wallet ID: ${id}`,
      `Address: ${address}`,
      `Challenge: ${challenge}`,
    ].join('\n');
    const expiresAt = this.conditions.now() + CHALLENGE_LIFETIME;
    // Replaces an earlier challenge for this wallet, whose signature then no longer counts.
    this.challenges.set(id, { message, expiresAt });
    return { challenge, message, expiresAt: new Date(expiresAt).toISOString() };
  }

  async verifyOwner(accountId: string, id: string, signature: unknown): Promise<RegisteredWallet> {
    const wallet = this.get(accountId, id);
    const [entry] = wallet.addresses;
    const challenge = this.challenges.get(id);
    // Removed before the checks, so a challenge allows one attempt: after a wrong signature a new
    // one has to be requested. The wallet is looked up first, so a call with the wrong account
    // doesn't use the challenge up.
    this.challenges.delete(id);
    if (!challenge || challenge.expiresAt < this.conditions.now()) {
      throw new ApiRefusal(400, ApiCode.permission, 'Ownership challenge unknown or expired');
    }
    if (!(await isSignedBy(entry.address, challenge.message, signature))) {
      throw new ApiRefusal(403, ApiCode.permission, 'Wallet signature invalid');
    }
    entry.ownershipVerifiedAt = this.isoNow();
    return wallet;
  }

  /** By the id of the address; another service has checked its signature. */
  noteProof(accountId: string, addressId: string): void {
    this.getAddress(accountId, addressId).ownershipVerifiedAt = this.isoNow();
  }

  getAddress(accountId: string, addressId: string): WalletAddress {
    const entries = this.list(accountId).flatMap(({ addresses }) => addresses);
    const entry = entries.find(({ id }) => id === addressId);
    if (!entry) throw new ApiRefusal(404, ApiCode.missing, 'Wallet address not found');
    return entry;
  }

  /** Whether one of the account's wallets has proved the address. */
  isProved(accountId: string, address: string): boolean {
    return this.list(accountId).some(
      ({ addresses: [entry] }) =>
        sameAddress(entry.address, address) && entry.ownershipVerifiedAt !== null,
    );
  }

  private isoNow(): string {
    return new Date(this.conditions.now()).toISOString();
  }

  private makeDefault(accountId: string, chosen: RegisteredWallet): void {
    // Compares by identity, so `chosen` must be the stored object and not a copy.
    for (const wallet of this.list(accountId)) wallet.isDefault = wallet === chosen;
  }
}

export async function isSignedBy(
  address: string,
  message: string,
  signature: unknown,
): Promise<boolean> {
  // With `strict: false` the letter case needn't match the checksum. Addresses that aren't 0x hex
  // give false, so verifyOwner can't prove those.
  if (!isAddress(address, { strict: false }) || !isHex(signature)) return false;
  return verifyMessage({ address, message, signature: signature as Hex }).catch(() => false);
}

function sameAddress(one: string, other: string): boolean {
  // In hex addresses case carries only a checksum, so 0xAB equals 0xab; in the other forms it is
  // part of the value.
  return one.startsWith('0x') ? one.toLowerCase() === other.toLowerCase() : one === other;
}

function namespaceOf(address: string): string {
  // Told apart by prefix and length: T and 33 more characters, or G and 55 more. Whatever fits no
  // pattern counts as solana, with no check of its own.
  if (address.startsWith('0x')) return 'evm';
  if (/^T[1-9A-Za-z]{33}$/.test(address)) return 'tron';
  return /^G[A-Z2-7]{55}$/.test(address) ? 'pi' : 'solana';
}
