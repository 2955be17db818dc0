import { createHash } from 'node:crypto';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';

export type Person = {
  readonly userId: string;
  /** The two public ids share their eight digits. */
  readonly socialUid: string;
  readonly publicUid: string;
  nickname: string;
  /** "" until chosen. */
  handle: string;
  portraitUri: string;
};

/** Everybody who has a messaging account. */
export class People {
  /** Who asked last: in most tests the app's only user. */
  latest: Person | null = null;
  private readonly byUserId = new Map<string, Person>();

  /** By an account or a wallet's address: the same person after a restart, too. */
  recognise(seed: string): Person {
    return this.byUserId.get(identityOf(seed).userId) ?? this.add(`User ${seed.slice(-4)}`, seed);
  }

  add(nickname: string, seed = nickname): Person {
    const person = { ...identityOf(seed), nickname, handle: '', portraitUri: '' };
    this.byUserId.set(person.userId, person);
    return person;
  }

  get(userId: string): Person {
    return this.byUserId.get(userId) ?? refuseUnknown();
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
      ({ nickname, handle, publicUid, socialUid }) =>
        nickname.toLowerCase().includes(sought) ||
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

function refuseUnknown(): never {
  throw new ApiRefusal(404, ApiCode.missing, 'User not found');
}
