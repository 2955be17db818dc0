/*
 * Holds one wallet for each person and stamps every booking made through it with the time of the
 * shared conditions, so a clock that is moved there also dates the entries. The two functions
 * beside the class turn loose input into a known asset and a positive number of units, or throw.
 */
import { isSocialWalletAsset, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { parseSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import type { Conditions } from '../../conditions';
import { invalidRequest } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import { type Movement, SocialWallet } from './SocialWallet';

/** Everybody's money at the service. */
export class SocialWallets {
  private readonly wallets = new Map<Person, SocialWallet>();

  constructor(private readonly conditions: Conditions) {}

  /**
   * Makes the wallet on first use and keeps it, so asking about somebody unknown gives an empty
   * wallet and no error.
   */
  of(person: Person): SocialWallet {
    const wallet = this.wallets.get(person) ?? new SocialWallet();
    this.wallets.set(person, wallet);
    return wallet;
  }

  book(person: Person, movement: Movement): void {
    this.of(person).book(movement, this.conditions.now());
  }

  /** Money from nowhere, as "12.50". */
  give(person: Person, asset: SocialWalletAsset, amount: string): void {
    this.book(person, { kind: 'Gift', asset, available: unitsOf(amount, asset) });
  }
}

export function assetOf(value: unknown): SocialWalletAsset {
  if (isSocialWalletAsset(value)) return value;
  throw invalidRequest('No such asset');
}

/** Refuses what is no amount above zero. */
export function unitsOf(amount: string, asset: SocialWalletAsset): bigint {
  const units = parseSocialWalletUnits(amount, asset);
  // One test covers both cases: text that gives no number of units, and 0n, which is false as
  // well.
  if (!units) throw invalidRequest('No such amount');
  return units;
}
