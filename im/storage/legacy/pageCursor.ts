import { isRecord } from '@/api/isRecord';
import type { LegacyImOwner } from '@/platform/native-modules/types';

/** How far a conversation of the older history was paged back. Callers keep it as text. */
export interface LegacyImHistoryCursor {
  readonly owner: string;
  /** The conversation's key. */
  readonly conversation: string;
  /** How many of the cached messages were given. */
  readonly cache: number;
  /** The database's own cursor. */
  readonly database?: string;
  readonly databaseDone: boolean;
}

export function readPageCursor(
  text: string | undefined,
  owner: LegacyImOwner,
  conversation: string,
): LegacyImHistoryCursor {
  const start = { owner: `${owner.scopeKey}:${owner.imUserId}`, conversation };
  if (!text) return { ...start, cache: 0, databaseDone: false };
  const cursor: unknown = JSON.parse(text);
  const { cache, database, databaseDone } = isRecord(cursor) ? cursor : {};
  const isValid =
    isRecord(cursor) &&
    cursor.owner === start.owner &&
    cursor.conversation === conversation &&
    Number.isSafeInteger(cache) &&
    Number(cache) >= 0 &&
    (database === undefined || typeof database === 'string') &&
    typeof databaseDone === 'boolean';
  if (!isValid) throw new Error('LEGACY_IM_HISTORY_CURSOR_INVALID');
  return { ...start, cache: Number(cache), database, databaseDone };
}
