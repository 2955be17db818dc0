import { createHash } from 'node:crypto';
import { RETIRED_IM_USER_IDS } from '@/config/messaging';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';

export type Person = {
  readonly userId: string;
  /** The two public ids share their eight digits at first. */
  readonly socialUid: string;
  /** Can be exchanged for another one. */
  publicUid: string;
  nickname: string;
  /** "" until chosen. */
  handle: string;
  portraitUri: string;
  /** Of the wallet that others know the person by; "" for whoever has none. */
  readonly address: string;
};

const WALLET = /^0x[0-9a-f]{40}$/i;

/** Everybody who has a messaging account. */
export class People {
  /** Who asked last: in most tests the app's only user. */
  latest: Person | null = null;
  private readonly byUserId = new Map<string, Person>();
  /** Who has left the service: old chats still name them, and nobody finds them. */
  private readonly retired = new Map<string, Person>(
    RETIRED_IM_USER_IDS.map((userId) => [
      userId,
      {
        ...identityOf(userId),
        userId,
        nickname: 'Retired',
        handle: '',
        portraitUri: '',
        address: '',
      },
    ]),
  );

  /** By an account or a wallet's address: the same person after a restart, too. */
  recognise(seed: string): Person {
    const address = WALLET.test(seed) ? seed : '';
    return (
      this.byUserId.get(identityOf(seed).userId) ??
      this.add(`User ${seed.slice(-4)}`, seed, address)
    );
  }

  add(nickname: string, seed = nickname, address = addressOf(seed)): Person {
    const person = { ...identityOf(seed), nickname, handle: '', portraitUri: '', address };
    this.byUserId.set(person.userId, person);
    return person;
  }

  get(userId: string): Person {
    return this.byUserId.get(userId) ?? this.retired.get(userId) ?? refuseUnknown();
  }

  /** By either of the public ids. */
  getByPublicId(id: string): Person {
    const person = this.list().find(
      ({ socialUid, publicUid }) => socialUid === id || publicUid === id,
    );
    return person ?? refuseUnknown();
  }

  list(): Person[] {
    return [...this.byUserId.values()];
  }

  search(text: string): Person[] {
    const sought = text.toLowerCase();
    return this.list().filter(
      ({ nickname, handle, publicUid, socialUid, address }) =>
        nickname.toLowerCase().includes(sought) ||
        (sought.startsWith('0x') && address.toLowerCase().startsWith(sought)) ||
        [handle.toLowerCase(), publicUid.toLowerCase(), socialUid.toLowerCase()].includes(sought),
    );
  }
}

function identityOf(seed: string): Pick<Person, 'userId' | 'socialUid' | 'publicUid'> {
  const digest = createHash('sha256').update(`person:${seed}`).digest();
  const digits = String(10_000_000 + (digest.readUInt32BE(16) % 90_000_000));
  return {
    userId: `u${digest.toString('hex').slice(0, 32)}`,
    socialUid: `ZP${digits}`,
    publicUid: `P${digits}`,
  };
}

function addressOf(seed: string): string {
  return `0x${createHash('sha256').update(`wallet:${seed}`).digest('hex').slice(0, 40)}`;
}

function refuseUnknown(): never {
  throw new ApiRefusal(404, ApiCode.missing, 'User not found');
}
