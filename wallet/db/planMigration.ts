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
        .flatMap(({ column, index }) => makeIndex('INDEX', index, `${name} (${column})`)),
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

/** An earlier index of that name may have been of another kind. */
const makeIndex = (kind: string, index: string, place: string) => [
  `DROP INDEX IF EXISTS ${index}`,
  `CREATE ${kind} ${index} ON ${place}`,
];

/** Of rows that are there twice the first stays. */
function makeUnique(name: string, columns: readonly string[]): string[] {
  const twins = `rowid NOT IN (SELECT MIN(rowid) FROM ${name} GROUP BY ${columns})`;
  return [
    ...(name === 'tokens' ? ['wallet_tokens', 'asset_tokens'].flatMap(followToken(twins)) : []),
    `DELETE FROM ${name} WHERE ${twins}`,
    ...makeIndex('UNIQUE INDEX', `${name}_${columns.join('_')}_unique`, `${name} (${columns})`),
  ];
}

/** What belonged to a token's twin belongs to the token that stays, unless that has its own. */
const followToken = (twins: string) => (holder: string) => {
  const ofTwins = `token_id IN (SELECT id FROM tokens WHERE ${twins})`;
  return [
    `UPDATE OR IGNORE ${holder} SET token_id = (
      SELECT kept.id FROM tokens AS twin JOIN tokens AS kept USING (network, address)
      WHERE twin.id = ${holder}.token_id ORDER BY kept.rowid LIMIT 1
    ) WHERE ${ofTwins}`,
    `DELETE FROM ${holder} WHERE ${ofTwins}`,
  ];
};
