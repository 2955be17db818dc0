/*
 * Reads the TypeScript modules below the source folders into a map from path to source, packages
 * and imports. All paths are listed first, because an import is resolved by looking up which
 * candidates exist in that list. Paths are relative to the project root and use forward slashes on
 * every system, so the checks can match them as plain text.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join, posix, sep } from 'node:path';
import { projectRoot } from '../paths';
import { type ImportedModule, readImports } from './readImports';

export type Module = {
  source: string;
  packages: readonly string[];
  /** Modules of ours; one name can mean two of them, for the phone and for the browser. */
  imports: readonly (Omit<ImportedModule, 'name'> & { path: string })[];
};

const SOURCE_FOLDERS = [
  'api',
  'app',
  'config',
  'e2e',
  'features',
  'frame',
  'im',
  'payments',
  'platform',
  'shell',
  'tools',
  'ui',
  'wallet',
];
/**
 * With these, './tone' in ui/ can mean both ui/tone.ts and ui/tone.web.ts.
 */
const SUFFIXES = ['.ts', '.tsx', '.web.ts', '.web.tsx'];

/** Every module of ours by its path. */
export function readModules(): ReadonlyMap<string, Module> {
  const paths = new Set(listPaths());
  return new Map(
    Array.from(paths, (path): [string, Module] => {
      const source = readFileSync(join(projectRoot, path), 'utf8');
      const imports = readImports(source).map(({ name, ...how }) => ({
        ...how,
        name,
        target: localTarget(path, name),
      }));
      // A package has the target null, and 'null.ts' matches no path, since each path begins with
      // a folder. A file such as '../app.json' matches none either and lands in neither list.
      return [
        path,
        {
          source,
          packages: imports.flatMap(({ name, target }) => (target === null ? name : [])),
          imports: imports.flatMap(({ target, loaded, isBare }) =>
            SUFFIXES.map((suffix) => target + suffix)
              .filter((candidate) => paths.has(candidate))
              .map((imported) => ({ path: imported, loaded, isBare })),
          ),
        },
      ];
    }),
  );
}

function listPaths(): string[] {
  // Folders are chosen before the recursive listing, so others in the root are not walked.
  return readdirSync(projectRoot, { withFileTypes: true })
    .filter((entry) => entry.isDirectory() && SOURCE_FOLDERS.includes(entry.name))
    .flatMap(({ name }) =>
      readdirSync(join(projectRoot, name), { recursive: true, encoding: 'utf8' }).map(
        (path) => `${name}/${path.split(sep).join('/')}`,
      ),
    )
    .filter((path) => /\.tsx?$/.test(path));
}

/** The path of a module of ours, without its ending; null for a package. */
function localTarget(importer: string, name: string): string | null {
  if (name.startsWith('@/')) return name.slice(2);
  // From app/door.tsx, '../ui/tone' becomes 'ui/tone', the same as '@/ui/tone'.
  return name.startsWith('.') ? posix.join(posix.dirname(importer), name) : null;
}
