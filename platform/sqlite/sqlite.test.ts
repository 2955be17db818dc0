/*
 * Tests the queue, the transactions and the set-up against a real engine in memory. One handle
 * serves all tests, since it looks its file up by name at each statement: after resetSqlite it
 * meets an empty database, in which the table is created again.
 */
import { openSqlite } from '@/platform/sqlite/sqlite';
import { readSqliteFile, resetSqlite } from './sqlite.node';

const database = openSqlite('test.db');

beforeEach(async () => {
  resetSqlite();
  await database.run('CREATE TABLE item (id INTEGER PRIMARY KEY, name TEXT UNIQUE)');
});

const names = async () => (await database.rows('SELECT name FROM item ORDER BY id')).flat();

test('a statement of another caller waits for the open transaction and survives its rollback', async () => {
  const transaction = database.transaction(async (connection) => {
    await connection.run('INSERT INTO item (name) VALUES (?)', ['inside']);
    // Keeps the transaction open while the outside statement arrives. Without turns, that insert
    // would join it and vanish in the rollback.
    await new Promise((resolve) => setTimeout(resolve, 10));
    throw new Error('STOP');
  });
  // A second opening of the same name gives the same database, and so the same queue.
  const outside = openSqlite('test.db').run('INSERT INTO item (name) VALUES (?)', ['outside']);

  await expect(transaction).rejects.toThrow('STOP');
  await outside;
  expect(await names()).toEqual(['outside']);
});

test('statements that the work did not wait for are rolled back with it', async () => {
  // Promise.all rejects at the first failure, while the second insert may still be queued. The
  // transaction lets it run before ROLLBACK, so 'late' is undone too.
  const transaction = database.transaction((connection) =>
    Promise.all([
      connection.run('INSERT INTO missing VALUES (1)'),
      connection.run('INSERT INTO item (name) VALUES (?)', ['late']),
    ]),
  );
  await expect(transaction).rejects.toThrow('no such table');
  expect(await names()).toEqual([]);
});

test('transactions commit in turn and a late statement is refused', async () => {
  let leaked: Promise<unknown> = Promise.resolve();
  await Promise.all(
    ['a', 'b', 'c'].map((name) =>
      database.transaction(async (connection) => {
        // The count shows the order: a finds 0 rows, b finds 1 and c finds 2, which gives a0, b1
        // and c2.
        const [count] = await connection.rows('SELECT COUNT(*) FROM item');
        await connection.run('INSERT INTO item (name) VALUES (?)', [`${name}${count?.[0]}`]);
        setTimeout(() => {
          leaked = connection.run('DELETE FROM item');
          // Keeps the expected rejection from being reported as unhandled; `leaked` itself still
          // rejects for the check below.
          leaked.catch(() => undefined);
        }, 5);
      }),
    ),
  );
  await new Promise((resolve) => setTimeout(resolve, 20));
  await expect(leaked).rejects.toThrow('SQLITE_TRANSACTION_ENDED');
  expect(await names()).toEqual(['a0', 'b1', 'c2']);
});

test("errors carry SQLite's own text and leave the database usable", async () => {
  const insert = () => database.run('INSERT INTO item (name) VALUES (?)', ['same']);
  expect(await insert()).toEqual({ changes: 1 });
  await expect(insert()).rejects.toThrow('UNIQUE constraint failed: item.name');
  expect(await names()).toEqual(['same']);
});

test('what is deleted leaves the file', async () => {
  await database.run('INSERT INTO item (name) VALUES (?)', ['secret']);
  await database.run('DELETE FROM item');
  // Looks at the raw bytes, because a plain DELETE may leave the text in freed space;
  // secure_delete overwrites it.
  expect((await readSqliteFile('test.db')).includes('secret')).toBe(false);
});
