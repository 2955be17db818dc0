/*
 * Runs the app's SQL on sql.js databases that the device opens by path. NativeDatabase prepares a
 * source into a NativeStatement, which is then run, stepped, read to its end, reset and at last
 * finalized. Sources that match WRITE are reported to countWrite before they execute. When the app
 * ends, each database opened here is rolled back.
 */
import type { BindParams, Database, SqlValue, Statement } from 'sql.js';
import type { Service } from '../NativeSide';

type Values = Record<string, SqlValue>;
type Blobs = Record<string, ArrayBuffer>;

/**
 * Matches whole words anywhere in the source: a column named updated_at doesn't count, but the
 * word delete inside a quoted text does.
 */
const WRITE = /\b(alter|commit|create|delete|drop|insert|update)\b/i;

/** The app's database, in memory that outlives the app. */
export const sqlite: Service = ({ device, countWrite, whenEnded }) => {
  class NativeDatabase {
    readonly file: Database;

    constructor(path: string) {
      this.file = device.openDatabase(path);
      whenEnded(() => rollBack(this.file));
    }
    initAsync(): void {}
    execAsync(source: string): void {
      if (WRITE.test(source)) countWrite();
      this.file.exec(source);
    }
    prepareAsync(statement: NativeStatement, source: string): void {
      statement.prepare(this.file.prepare(source));
    }
    /**
     * Leaves the database open, since it is the device that holds it.
     */
    closeAsync(): void {}
  }

  class NativeStatement {
    private prepared: Statement | null = null;

    prepare(statement: Statement): void {
      this.prepared = statement;
    }
    private get statement(): Statement {
      // Guards against use before prepare or after finalizeAsync, which sets the field to null.
      if (!this.prepared) throw new Error('The statement was finalized');
      return this.prepared;
    }
    runAsync({ file }: NativeDatabase, values: Values, blobs: Blobs, isList: boolean) {
      if (WRITE.test(this.statement.getSQL())) countWrite();
      this.statement.reset();
      this.statement.bind(toParameters(values, blobs, isList));
      // This step is what executes the statement. A query stops at its first row, which goes back
      // as firstRowValues, so a following stepAsync or getAllAsync goes on from the second.
      const hasRow = this.statement.step();
      return {
        lastInsertRowId: 0,
        changes: file.getRowsModified(),
        firstRowValues: hasRow ? this.statement.get() : [],
      };
    }
    stepAsync(): SqlValue[] | null {
      return this.statement.step() ? this.statement.get() : null;
    }
    getAllAsync(): SqlValue[][] {
      const rows: SqlValue[][] = [];
      while (this.statement.step()) rows.push(this.statement.get());
      return rows;
    }
    resetAsync(): void {
      this.statement.reset();
    }
    getColumnNamesAsync(): string[] {
      return this.statement.getColumnNames();
    }
    finalizeAsync(): void {
      this.statement.free();
      this.prepared = null;
    }
  }

  return {
    expo: {
      ExpoSQLite: {
        defaultDatabaseDirectory: '/data/files/SQLite',
        bundledExtensions: {},
        ensureDatabasePathExistsAsync: () => undefined,
        deleteDatabaseAsync: (path: string) => {
          // Deleting a database that the device doesn't have is an error for the caller.
          if (!device.removeDatabase(path)) throw new Error(`Database '${path}' not found`);
        },
        NativeDatabase,
        NativeStatement,
      },
    },
  };
};

/** What wasn't committed when the app ended is lost. */
function rollBack(file: Database): void {
  try {
    // SQLite refuses a rollback when no transaction is open, hence the catch.
    file.exec('ROLLBACK');
  } catch {
    // Most end without an open transaction.
  }
}

function toParameters(values: Values, blobs: Blobs, isList: boolean): BindParams {
  // Blobs arrive apart from the other values and as ArrayBuffers, while sql.js binds bytes as
  // Uint8Array.
  const bytes = Object.entries(blobs).map(([key, value]) => [key, new Uint8Array(value)]);
  const all: Values = { ...values, ...Object.fromEntries(bytes) };
  // Named parameters are bound by their keys, so their order doesn't matter.
  if (!isList) return all;
  // The keys of a list are positions and are compared as numbers, since as text 10 would come
  // before 2. Values at 0 and 2 and a blob at 1 thus become one list of three in the right order.
  const keys = Object.keys(all).sort((one, other) => Number(one) - Number(other));
  return keys.map((key) => all[key] ?? null);
}
