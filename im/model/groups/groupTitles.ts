import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../fieldChecks';
import { hasUnprintable } from './unprintable';

/** In the order in which they are offered. */
export const GROUP_TITLE_COLORS = ['slate', 'blue', 'green', 'amber', 'rose', 'violet'] as const;
export type GroupTitleColor = (typeof GROUP_TITLE_COLORS)[number];

/** A coloured label that a group gives its members. */
export interface GroupTitle {
  readonly titleId: string;
  readonly name: string;
  readonly color: GroupTitleColor;
  readonly sortOrder: number;
}

export interface GroupTitleCatalog {
  readonly groupId: string;
  /** Whether the user may change the titles themselves. */
  readonly canManage: boolean;
  /** Whether the user may give them, within `canAssignGroupTitles`. */
  readonly canAssign: boolean;
  /** To one member. */
  readonly maxAssigned: number;
  /** Beside a name. */
  readonly maxDisplayed: number;
  /** In their order. */
  readonly titles: readonly GroupTitle[];
}

const MAX_NAME = 8;
const TITLE_ID = /^[0-9a-f]{32}$/;
/** Nobody can call themselves what they aren't. */
const RESERVED = [
  '群主',
  '管理员',
  'owner',
  'admin',
  'administrator',
  '平台管理员',
  '官方认证',
] as const;

/** The name as it is kept; undefined for one that can't be given. */
export function normalizeGroupTitleName(name: string): string | undefined {
  const text = name.normalize('NFC');
  const trimmed = text.trim();
  const length = Array.from(trimmed).length;
  if (length === 0 || length > MAX_NAME || hasUnprintable(text)) return undefined;
  const compact = trimmed.replace(/\s/g, '').normalize('NFKC').toLowerCase();
  return isOneOf(compact, RESERVED) ? undefined : trimmed;
}

export function isGroupTitleId(value: unknown): value is string {
  return typeof value === 'string' && TITLE_ID.test(value);
}

export function isGroupTitle(value: unknown): value is GroupTitle {
  return (
    isRecord(value) &&
    isGroupTitleId(value.titleId) &&
    typeof value.name === 'string' &&
    normalizeGroupTitleName(value.name) !== undefined &&
    isOneOf(value.color, GROUP_TITLE_COLORS) &&
    Number.isSafeInteger(value.sortOrder) &&
    Number(value.sortOrder) >= 0
  );
}

/** In their order. */
export function sortGroupTitles<T extends GroupTitle>(titles: readonly T[]): T[] {
  return [...titles].sort(
    (one, other) => one.sortOrder - other.sortOrder || (one.titleId < other.titleId ? -1 : 1),
  );
}

/** What a member's record holds as `catalogTitles`, without what isn't a title. */
export function readMemberTitles(titles: unknown): readonly GroupTitle[] {
  return Array.isArray(titles) ? sortGroupTitles(titles.filter(isGroupTitle)) : [];
}

/** Whether the user may change the titles of a member. */
export function canAssignGroupTitles(
  catalog: GroupTitleCatalog | undefined,
  actorRole: unknown,
  targetRole: unknown,
): boolean {
  if (!catalog?.canAssign) return false;
  return (
    actorRole === 'owner' ||
    (actorRole === 'admin' && (targetRole === 'admin' || targetRole === 'member'))
  );
}
