/*
 * Boils the settings, and the paths and contents of the project's source files, down to one
 * SHA-256 digest. buildWeb compares it with the digest of the last build to decide whether to
 * build again.
 */
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from '../paths';

/**
 * Matched by bare name at every depth, so a nested folder called "tools" is skipped as well.
 */
const NOT_IN_THE_APP = new Set(['node_modules', 'android', 'dist', 'tools', 'e2e']);

/** Changes with everything that a build is made of. */
export function hashSources(settings: string): string {
  const hash = createHash('sha256').update(settings);
  for (const file of listSources(projectRoot)) hash.update(file).update(readFileSync(file));
  return hash.digest('hex');
}

/**
 * Sorted by name, because the digest depends on the order in which files are fed in.
 */
function listSources(dir: string): string[] {
  return readdirSync(dir, { withFileTypes: true })
    .filter(({ name }) => !name.startsWith('.') && !NOT_IN_THE_APP.has(name))
    .sort((one, other) => (one.name < other.name ? -1 : 1))
    .flatMap((entry) => {
      const path = join(dir, entry.name);
      if (entry.isDirectory()) return listSources(path);
      return /\.(test|node)\.tsx?$|\.md$/.test(entry.name) ? [] : [path];
    });
}
