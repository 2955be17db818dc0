import { personName } from '@/im/model/personName';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';

export interface Recipient {
  readonly profile: NativeImProfile;
  /** As the user calls them. */
  readonly name: string;
}

/** By what the user calls them, what they call themselves, or their social uid. */
export function findRecipients(people: readonly Recipient[], query: string): readonly Recipient[] {
  const sought = query.trim().toLocaleLowerCase();
  if (!sought) return people;
  return people.filter(({ profile, name }) => {
    const texts = [name, personName(profile), profile.socialUid];
    return texts.some((text) => text?.toLocaleLowerCase().includes(sought));
  });
}
