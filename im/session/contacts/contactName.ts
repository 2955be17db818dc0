import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';

/** Whatever the service tells of somebody: `userId`, `nickname` and `name` count. */
export type NamedPerson = ImRecord;

/** The user's own name for somebody, or the one that they have given themselves. */
export function contactName(
  remarks: ReadonlyMap<string, string>,
  person: NamedPerson | undefined,
  fallback = '',
): string {
  const userId = person?.userId;
  const remark = typeof userId === 'string' ? remarks.get(userId) : undefined;
  return remark || personName(person) || fallback;
}
