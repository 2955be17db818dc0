/*
 * Tries usesName on short pieces of code, first for a global name and then for a module's
 * function. The sign ‸ marks the place that the engine would tell, and each piece is cut there
 * into what comes before and after.
 */
import { usesName } from './usesName';

test.each([
  [true, 'return ‸localStorage.getItem(key);'],
  [true, '‸save(text, localStorage);'],
  [true, 'return window.‸localStorage.getItem(key);'],
  [false, 'if (‸typeof localStorage === "undefined") return null;'],
  [false, 'if (typeof window.‸localStorage === "undefined") return null;'],
  [false, 'return window.‸localStorage?.getItem(key);'],
])('a global name is used: %s in %s', (isUsed, code) => {
  const [before = '', after = ''] = code.split('‸');
  expect(usesName({ name: 'localStorage', isGlobal: true }, before, after)).toBe(isUsed);
});

// The second and third cases differ only in what follows the check: throwing counts as use,
// returning doesn't.
test.each([
  [true, 'await native.‸share(uri);'],
  [true, 'if (!native.‸share) {\n  throw new Error("unavailable");'],
  [false, 'if (!native.‸share) {\n  return null;'],
  [false, 'const { ‸share } = native;'],
  [false, 'Object.‸assign(known, native); native.share(uri);'],
])('a function of a module is used: %s in %s', (isUsed, code) => {
  const [before = '', after = ''] = code.split('‸');
  expect(usesName({ name: 'share' }, before, after)).toBe(isUsed);
});
