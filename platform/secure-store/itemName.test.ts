import { toItemName } from './itemName';

test('any key becomes a name that the system takes, and no two keys the same one', () => {
  const keys = ['wallet_app-1', 'a:b', 'a.3a.b', 'a/b', 'a b', 'a.b', 'ä', '💡', 'a.'];
  const names = keys.map(toItemName);
  expect(names[0]).toBe('wallet_app-1');
  for (const name of names) expect(name).toMatch(/^[\w.-]+$/);
  expect(new Set(names).size).toBe(keys.length);
});
