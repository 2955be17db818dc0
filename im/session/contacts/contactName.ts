import type { ImRecord } from '@/im/requests/answers';

/** Whatever the service tells of somebody: `userId`, `nickname` and `name` count. */
export type NamedPerson = ImRecord;

/** The user's own name for somebody, or the one that they have given themselves. */
export function contactName(
  remarks: ReadonlyMap<string, string>,
  person: NamedPerson | undefined,
  fallback = '',
): string {
  const text = (field: string) => {
    const value = person?.[field];
    return typeof value === 'string' ? value : '';
  };
  const remark = remarks.get(text('userId'));
  return remark || text('nickname').trim() || text('name').trim() || fallback;
}
