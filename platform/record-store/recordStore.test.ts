/*
 * Holds the SQLite store and the in-memory one to the same behaviour, then checks what concerns
 * the file alone: transactions, a failed opening and damage. Both stores are emptied before each
 * test, so none depends on another.
 */
import { openSqlite } from '@/platform/sqlite/sqlite';
import { damageSqliteFile, resetSqlite } from '@/platform/sqlite/sqlite.node';
import { createRecordStore } from './createRecordStore';
import { recordStore, resetRecordStore } from './recordStore.node';

beforeEach(() => {
  resetSqlite();
  resetRecordStore();
});

describe.each([
  ['over SQLite', () => createRecordStore(openSqlite('records.db'))],
  ['of tests', () => recordStore],
])('the store %s', (_name, open) => {
  test('keeps, lists and removes many records at once', async () => {
    const store = open();
    // Holds the awkward cases: quotes and an emoji, a percent sign in a key, and an empty value.
    const records = new Map([
      ['a:1', 'one'],
      ['a:2', '"two" 😀'],
      ['a%', 'no wildcard'],
      ['b', ''],
    ]);
    await store.setMany(records);
    await store.set('a:1', 'newer');

    expect(await store.get('b')).toBe('');
    expect(await store.get('c')).toBeNull();
    expect(await store.getMany(['a:2', 'c', 'a:1'])).toEqual(
      new Map([
        ['a:1', 'newer'],
        ['a:2', '"two" 😀'],
      ]),
    );
    // Sorted because the store promises no order of keys.
    expect((await store.keys('a:')).sort()).toEqual(['a:1', 'a:2']);
    expect(await store.keys('')).toHaveLength(4);

    // 'c' was never stored; removing it must not fail.
    await store.removeMany(['a:1', 'a:2', 'c']);
    await store.remove('b');
    expect(await store.keys('')).toEqual(['a%']);
  });
});

test('many records are stored together or not at all, and a failed opening is tried again', async () => {
  const file = openSqlite('records.db');
  const store = createRecordStore(file);
  // Only the first set-up fails, so the later calls show that the opening is tried again.
  jest.spyOn(file, 'script').mockRejectedValueOnce(new Error('LOCKED'));
  await expect(store.get('a')).rejects.toThrow('LOCKED');

  // 'a' could be written, but the null of 'b' breaks the NOT NULL rule, and 'a' must vanish with
  // it.
  const broken = new Map<string, string>([
    ['a', '1'],
    ['b', null as never],
  ]);
  await expect(store.setMany(broken)).rejects.toThrow('NOT NULL');
  expect(await store.keys('')).toEqual([]);
});

test('a damaged file is replaced once, whoever finds it first', async () => {
  const store = createRecordStore(openSqlite('records.db'));
  await store.set('old', '1');
  await damageSqliteFile('records.db', () => Buffer.alloc(4096, 'x'));
  // Three writes meet the damaged file together. A second replacement could wipe out what another
  // write had just stored.
  await Promise.all(['a', 'b', 'c'].map((key) => store.set(key, key)));
  expect((await store.keys('')).sort()).toEqual(['a', 'b', 'c']);
});
