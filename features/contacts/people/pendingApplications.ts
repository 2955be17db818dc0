import type { ImRecord } from '@/im/requests/answers';

/** Those that wait for the user's answer. */
export function listPendingApplications(applications: readonly ImRecord[]): readonly ImRecord[] {
  return applications.filter(
    ({ direction, status }) => direction === 'received' && status === 'pending',
  );
}

/** The ids of those who wait for the user's answer. */
export function pendingIncomingFriendRequestUsers(
  applications: readonly ImRecord[],
): ReadonlySet<unknown> {
  return new Set(listPendingApplications(applications).map(({ otherUserId }) => otherUserId));
}
