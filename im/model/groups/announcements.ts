import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../fieldChecks';

export interface ImGroupAnnouncement {
  readonly id: number;
  readonly title: string;
  readonly content: string;
  /** Drafts are for those who run the group. */
  readonly status: 'active' | 'draft';
  /** Null for one that stays. */
  readonly expiresAt: string | null;
}

const STATUSES = ['active', 'draft'] as const;

/** In the order of the service, which is that of the screens. */
export function readGroupAnnouncements(
  records: readonly unknown[],
): readonly ImGroupAnnouncement[] {
  return records.filter(isGroupAnnouncement);
}

/** Whether everybody may see it at that time. */
export function isActiveGroupAnnouncement(
  { status, expiresAt }: ImGroupAnnouncement,
  now: number,
): boolean {
  return status === 'active' && (expiresAt === null || Date.parse(expiresAt) > now);
}

function isGroupAnnouncement(value: unknown): value is ImGroupAnnouncement {
  if (!isRecord(value)) return false;
  const { id, title, content, status, expiresAt } = value;
  return (
    Number.isSafeInteger(id) &&
    typeof title === 'string' &&
    typeof content === 'string' &&
    isOneOf(status, STATUSES) &&
    (expiresAt === null || typeof expiresAt === 'string')
  );
}
