import { TABLES, type Table } from './tables';

/** What the file has already. */
export interface Structure {
  /** Of each table. */
  columns: ReadonlyMap<string, ReadonlySet<string>>;
  indexes: ReadonlySet<string>;
  /** Columns that are unique together, as "table(one,other)". */
  uniques: ReadonlySet<string>;
}

/** The statements that bring the file to today's tables; none when it has them. */
export function planMigration(found: Structure): string[] {
  const tables = Object.entries(TABLES);
  return [
    ...tables.flatMap(([name, table]) => addColumns(name, table, found.columns.get(name))),
    ...tables.flatMap(([name, { unique }]) =>
      unique && !found.uniques.has(`${name}(${unique})`) ? makeUnique(name, unique) : [],
    ),
    ...tables.flatMap(([name, { indexes = [] }]) =>
      indexes
        .map((column) => ({ column, index: `${name}__${column}_idx` }))
        .filter(({ index }) => !found.indexes.has(index))
        .map(({ column, index }) => `CREATE INDEX ${index} ON ${name} (${column})`),
    ),
  ];
}

function addColumns(name: string, { columns }: Table, found?: ReadonlySet<string>): string[] {
  const wanted = Object.entries(columns);
  if (!found) {
    return [`CREATE TABLE ${name} (${wanted.map((column) => column.join(' ')).join(', ')})`];
  }
  return wanted
    .filter(([column]) => !found.has(column))
    .map(([column, type]) => {
      // Rows that are there need a value, and only the time of their making can do without a true one.
      const filler = column === 'created_at' ? ' DEFAULT 0' : '';
      return `ALTER TABLE ${name} ADD COLUMN ${column} ${type}${filler}`;
    });
}

/** Of rows that are there twice the first stays. */
function makeUnique(name: string, columns: readonly string[]): string[] {
  const twins = `rowid NOT IN (SELECT MIN(rowid) FROM ${name} GROUP BY ${columns})`;
  return [
    ...(name === 'tokens' ? ['wallet_tokens', 'asset_tokens'].map(followToken(twins)) : []),
    `DELETE FROM ${name} WHERE ${twins}`,
    `CREATE UNIQUE INDEX ${name}_${columns.join('_')}_unique ON ${name} (${columns})`,
  ];
}

/** What belonged to a token's twin belongs to the token that stays. */
const followToken = (twins: string) => (holder: string) =>
  `UPDATE OR REPLACE ${holder} SET token_id = (
    SELECT kept.id FROM tokens AS twin JOIN tokens AS kept USING (network, address)
    WHERE twin.id = ${holder}.token_id ORDER BY kept.rowid LIMIT 1
  ) WHERE token_id IN (SELECT id FROM tokens WHERE ${twins})`;
