import type { Person } from './People';

/** A person's profile, as others get it. */
export function describePerson({ handle, ...person }: Person) {
  return { ...person, name: person.nickname, socialHandle: handle };
}

/** What a message tells of its sender. */
export function describeSender(person: Person, observedAt: number) {
  const { userId, nickname, portraitUri, publicUid, socialUid } = person;
  return {
    userId,
    name: nickname,
    nickname,
    portraitUri,
    publicUid,
    socialUid,
    observedAt: new Date(observedAt).toISOString(),
  };
}
