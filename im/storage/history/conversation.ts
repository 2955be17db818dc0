import type { SqliteConnection, SqliteValue } from '@/platform/sqlite/types';
import type { ImHistoryScope } from './types';

/** Every statement has it, so that none reaches another conversation. Further values start at ?4. */
export const OF_CONVERSATION = 'owner = ?1 AND type = ?2 AND target = ?3';

/** The archive's tables as one conversation uses them. */
export interface Conversation {
  readonly scope: ImHistoryScope;
  run(sql: string, ...values: readonly SqliteValue[]): Promise<unknown>;
  rows(sql: string, ...values: readonly SqliteValue[]): Promise<SqliteValue[][]>;
}

export function openConversation(
  connection: SqliteConnection,
  scope: ImHistoryScope,
): Conversation {
  const key = [scope.owner, scope.type, scope.target];
  return {
    scope,
    run: (sql, ...values) => connection.run(sql, [...key, ...values]),
    rows: (sql, ...values) => connection.rows(sql, [...key, ...values]),
  };
}
