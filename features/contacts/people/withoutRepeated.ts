import type { ImRecord } from '@/im/requests/answers';

/** Pages overlap when people come and go meanwhile: the first of each person stays. */
export function withoutRepeated(people: readonly ImRecord[]): readonly ImRecord[] {
  const known = new Set<unknown>();
  return people.filter(({ socialUid }) => !known.has(socialUid) && known.add(socialUid));
}
