import { getImPublicUid } from '@/im/model/imQrCode';
import type { ImRecord } from '@/im/requests/answers';
import { contactName } from '@/im/session/contacts/contactName';
import { recordText } from '../../messaging-kit/recordText';
import { pendingIncomingFriendRequestUsers } from './pendingApplications';

/** Somebody, with the name that the user knows them by. */
export interface ShownPerson {
  readonly person: ImRecord;
  readonly name: string;
}

export function namePeople(
  people: readonly ImRecord[],
  remarks: ReadonlyMap<string, string>,
): readonly ShownPerson[] {
  return people.map((person) => ({
    person,
    name: contactName(remarks, person, recordText(person, 'address') || getImPublicUid(person)),
  }));
}

let collator: Intl.Collator | undefined;

/** By name, whatever script it is in. */
export function sortPeople(people: readonly ShownPerson[]): readonly ShownPerson[] {
  collator ??= new Intl.Collator('zh-Hans');
  const { compare } = collator;
  const keyOf = ({ person, name }: ShownPerson) => name || recordText(person, 'socialUid');
  return [...people].sort((one, other) => compare(keyOf(one), keyOf(other)));
}

/** Without those whom the user has blocked, and those whose application stands above the list. */
export function newFollowersAmong(
  people: readonly ShownPerson[],
  applications: readonly ImRecord[],
): readonly ShownPerson[] {
  const applicants = pendingIncomingFriendRequestUsers(applications);
  return people.filter(({ person }) => person.blocked !== true && !applicants.has(person.userId));
}
