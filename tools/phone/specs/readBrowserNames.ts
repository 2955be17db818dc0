import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from '../../paths';
import { ENGINE_NAMES } from '../engine';

const TYPES = `@typescript/typescript-${process.platform}-${process.arch}/lib/lib.dom.d.ts`;

/** What the compiler takes for global, as in a browser, and the phone's engine doesn't have. */
export function readBrowserNames(): string[] {
  const source = readFileSync(join(projectRoot, 'node_modules', TYPES), 'utf8');
  const names = Array.from(
    source.matchAll(/^declare (?:var|function) (\w+)/gm),
    ([, name]) => name,
  );
  return [...new Set(names)].filter((name = '') => !ENGINE_NAMES.has(name)) as string[];
}
