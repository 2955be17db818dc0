import type { Conditions } from '../../conditions';
import type { People, Person } from '../people/People';

export type WalletKey = { namespace: string; address: string };

type ProvedWallet = WalletKey & { verifiedAt: string };

/** Which person each device is, and which wallets have proved to be whose. */
export class Identities {
  /** An older service knows none: there a device stays the same person. */
  isOffered = true;
  /** Whether a device that has no wallet yet may become somebody whom it was before. */
  allowsRecovery = false;
  private readonly byAccount = new Map<string, Person>();
  private readonly wallets = new Map<Person, ProvedWallet[]>();

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
  ) {}

  /** Whom a device has become, by its account. */
  find(accountId: string): Person | null {
    return this.byAccount.get(accountId) ?? null;
  }

  /** The same, or whom the device is without any wallet. */
  personOf(accountId: string): Person {
    return this.find(accountId) ?? this.people.recognise(accountId);
  }

  enter(accountId: string, person: Person): void {
    this.byAccount.set(accountId, person);
  }

  /** The accounts of all devices on which a person is signed in. */
  devicesOf(person: Person): string[] {
    return [...this.byAccount].filter(([, each]) => each === person).map(([id]) => id);
  }

  walletsOf(person: Person): ProvedWallet[] {
    return this.wallets.get(person) ?? [];
  }

  ownerOf(wallet: WalletKey): Person | null {
    const key = keyOf(wallet);
    const owned = [...this.wallets].find(([, wallets]) =>
      wallets.some((own) => keyOf(own) === key),
    );
    return owned?.[0] ?? null;
  }

  /** Whoever owns a wallet, or else the person that it makes: the same one after each restart. */
  ownerOrNewOf(wallet: WalletKey): Person {
    return this.ownerOf(wallet) ?? this.people.recognise(keyOf(wallet));
  }

  addWallet(person: Person, { namespace, address }: WalletKey): void {
    if (this.ownerOf({ namespace, address })) return;
    const verifiedAt = new Date(this.conditions.now()).toISOString();
    this.wallets.set(person, [...this.walletsOf(person), { namespace, address, verifiedAt }]);
  }

  describe(person: Person | null) {
    if (!person) return { connected: false, wallets: [] };
    const { userId, socialUid, publicUid } = person;
    const wallets = this.walletsOf(person);
    const deviceIdentity = wallets.length === 0;
    const recoveryAllowed = deviceIdentity && this.allowsRecovery;
    const flags = { deviceIdentity, recoveryAllowed };
    return { connected: true, userId, socialUid, publicUid, wallets, ...flags };
  }
}

function keyOf({ namespace, address }: WalletKey): string {
  return namespace === 'evm' ? address.toLowerCase() : address;
}
