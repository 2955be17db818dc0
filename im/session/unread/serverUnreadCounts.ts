import { type ImRecord, isCount } from '@/im/requests/answers';

const NAMES = [
  'friendRequests',
  'connections',
  'groupInvites',
  'groupJoinRequests',
  'followers',
  'live',
] as const;

/** What waits beside the chats, as far as the service has told. */
export type ServerUnreadCounts = { readonly [Name in (typeof NAMES)[number]]?: number };

/** A count that the answer lacks hasn't changed. */
export function updateServerUnreadCounts(
  held: ServerUnreadCounts,
  answer: ImRecord,
): ServerUnreadCounts {
  const told = NAMES.flatMap((name) => {
    const count = answer[name];
    return isCount(count) ? [[name, count] as const] : [];
  });
  return { ...held, ...Object.fromEntries(told) };
}
