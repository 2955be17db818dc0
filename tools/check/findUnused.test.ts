/*
 * Hands findUnused a few made-up modules, kept in memory as path and text, and checks the two
 * faults it can report: exported names without a user in the app, and listed names that have one
 * or are gone.
 */
import { findUnused } from './findUnused';

/**
 * A name counts by its text, so ring is used because Door.tsx names it, while hush in that file's
 * comment is cut out before counting.
 */
const SOURCES = {
  'ui/tone.ts': 'export const ring = 1;\nexport function hush() {}\nexport class Bell {}',
  'ui/tone.web.ts': 'export const ring = 2;\nexport function hush() {}',
  'ui/tone.node.ts': 'export function hush() {}\nexport const heardTones = [];',
  'ui/tone.test.ts': 'hush(); new Bell();',
  'ui/testing/tones.ts': 'hush();',
  'tools/tones.ts': 'hush();',
  'ui/Door.tsx': '// hush() is for later\nimport { ring } from "./tone";',
  'app/door.tsx': 'export const unstable_settings = {};',
};
const modules = new Map(
  Object.entries(SOURCES).map(([path, source]) => [path, { source, packages: [], imports: [] }]),
);

test('what only tests and tools use is a fault, unless it is listed', () => {
  const kept = { 'ui/tone.ts': ['hush', 'Bell'], 'ui/tone.web.ts': ['hush'] };
  expect(findUnused(modules, {})).toEqual([
    expect.stringMatching(/^ui\/tone\.ts: hush is used nowhere/),
    expect.stringMatching(/^ui\/tone\.ts: Bell is used nowhere/),
    expect.stringMatching(/^ui\/tone\.web\.ts: hush is used nowhere/),
  ]);
  expect(findUnused(modules, kept)).toEqual([]);
});

test('a listed name that is used or gone is a fault', () => {
  // gone is exported nowhere, so it can't be among the unused names and is reported like ring.
  const kept = { 'ui/tone.ts': ['hush', 'Bell', 'ring', 'gone'], 'ui/tone.web.ts': ['hush'] };
  expect(findUnused(modules, kept)).toEqual([
    expect.stringMatching(/^ui\/tone\.ts: ring has found a user/),
    expect.stringMatching(/^ui\/tone\.ts: gone has found a user/),
  ]);
});
