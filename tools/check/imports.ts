/** Holds the rules of ARCHITECTURE.md about who may import whom; part of npm run check. */
import { readdirSync, readFileSync } from 'node:fs';
import { join, posix, sep } from 'node:path';
import { projectRoot } from '../paths';
import { print } from '../print';
import { findCycles } from './findCycles';
import { findImportFault, findPackageFault, isTest } from './importRules';
import { readImports } from './readImports';

const SOURCE_FOLDERS = [
  'api',
  'app',
  'config',
  'e2e',
  'features',
  'frame',
  'im',
  'platform',
  'shell',
  'tools',
  'ui',
  'wallet',
];
const SUFFIXES = ['.ts', '.tsx', '.web.ts', '.web.tsx'];

function listModules(): string[] {
  return readdirSync(projectRoot, { withFileTypes: true })
    .filter((entry) => entry.isDirectory() && SOURCE_FOLDERS.includes(entry.name))
    .flatMap(({ name }) =>
      readdirSync(join(projectRoot, name), { recursive: true, encoding: 'utf8' }).map(
        (path) => `${name}/${path.split(sep).join('/')}`,
      ),
    )
    .filter((path) => /\.tsx?$/.test(path));
}

function checkImports(): string[] {
  const modules = listModules();
  const known = new Set(modules);
  const loadedAtStart = new Map<string, string[]>();
  const faults: string[] = [];

  for (const module of modules) {
    if (/(^|\/)index\.tsx?$/.test(module) && !/(^|\/)app\//.test(module)) {
      faults.push(`${module}: import modules by their own names, without an index`);
    }
    const atStart: string[] = [];
    for (const { name, atStart: isAtStart } of readImports(
      readFileSync(join(projectRoot, module), 'utf8'),
    )) {
      const target = localTarget(module, name);
      if (target === null) {
        faults.push(...[findPackageFault(module, name)].filter((fault) => fault !== null));
        continue;
      }
      for (const imported of SUFFIXES.map((suffix) => target + suffix).filter((path) =>
        known.has(path),
      )) {
        faults.push(...[findImportFault(module, imported)].filter((fault) => fault !== null));
        if (isAtStart) atStart.push(imported);
      }
    }
    if (!isTest(module)) loadedAtStart.set(module, atStart);
  }
  for (const cycle of findCycles(loadedAtStart)) {
    faults.push(`${cycle.join(' → ')}: a circle; move what they share into a module of its own`);
  }
  return faults;
}

/** The path of a module of ours, without its ending; null for a package. */
function localTarget(importer: string, name: string): string | null {
  if (name.startsWith('@/')) return name.slice(2);
  return name.startsWith('.') ? posix.join(posix.dirname(importer), name) : null;
}

const faults = checkImports();
for (const fault of faults) print(fault);
print(faults.length ? `${faults.length} imports to mend` : 'All imports are in order');
process.exitCode = faults.length ? 1 : 0;
