import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { cacheDir, projectRoot } from '../paths';
import { print } from '../print';
import { standinSettings } from '../standin/settings';
import { exportApp } from './exportApp';

/** Stands in the build for the stand-in's address, which is known when the build is served. */
export const STANDIN_PLACEHOLDER = 'http://standin.invalid';

const buildDir = join(cacheDir, 'web');
const fingerprintFile = join(buildDir, 'fingerprint');
const NOT_IN_THE_APP = new Set(['node_modules', 'android', 'dist', 'tools', 'e2e']);

/** The production browser build; made anew only when something in it changed. */
export function buildWeb(): string {
  const settings = standinSettings(STANDIN_PLACEHOLDER);
  const fingerprint = hashSources(JSON.stringify(settings));
  if (existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === fingerprint) {
    return buildDir;
  }
  print('Building the app for the browser…');
  rmSync(buildDir, { recursive: true, force: true });
  exportApp({ platform: 'web', outputDir: buildDir, settings });
  writeFileSync(fingerprintFile, fingerprint);
  return buildDir;
}

/** The build as it is, however old. */
export function lastWebBuild(): string {
  if (!existsSync(fingerprintFile)) throw new Error('There is no build yet to use again');
  return buildDir;
}

function hashSources(settings: string): string {
  const hash = createHash('sha256').update(settings);
  for (const file of listSources(projectRoot)) hash.update(file).update(readFileSync(file));
  return hash.digest('hex');
}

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
