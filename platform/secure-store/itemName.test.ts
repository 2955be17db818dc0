/*
 * Checks the naming of store items with keys that could collide: 'a:b' becomes 'a.3a.b', while a
 * key spelled 'a.3a.b' becomes 'a.2e.3a.2e.b'.
 */
import { toEarlierItemName, toItemName } from './itemName';

test('any key becomes a name that the system takes, and no two keys the same one', () => {
  const keys = ['wallet_app-1', 'a:b', 'a.3a.b', 'a/b', 'a b', 'a.b', 'ä', '💡', 'a.'];
  const names = keys.map(toItemName);
  expect(names[0]).toBe('wallet_app-1');
  for (const name of names) expect(name).toMatch(/^[\w.-]+$/);
  expect(new Set(names).size).toBe(keys.length);
});

test('only a key whose name has changed is looked for under its plain one', () => {
  const marker = `pelvastra.withdrawal.v1.${'0f'.repeat(32)}`;
  // 'a:b' gives null because of its colon, 'a.3a.b' because toItemName makes that name from 'a:b'.
  const keys = [marker, 'wallet_app-1', 'a:b', 'a.3a.b'];
  expect(keys.map(toEarlierItemName)).toEqual([marker, null, null, null]);
});
