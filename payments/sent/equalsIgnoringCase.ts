import { eq, type SQL, sql } from 'drizzle-orm';
import type { SQLiteColumn } from 'drizzle-orm/sqlite-core';

/** Hashes and addresses are stored as the chain's client wrote them. */
export function equalsIgnoringCase(column: SQLiteColumn, text: string): SQL {
  return eq(sql`lower(${column})`, text.toLowerCase());
}
