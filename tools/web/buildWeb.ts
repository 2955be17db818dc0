import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { cacheDir } from '../paths';
import { print } from '../print';
import { standinSettings } from '../standin/settings';
import { exportApp } from './exportApp';
import { hashSources } from './hashSources';

/** Stands in the build for the stand-in's address, which is known when the build is served. */
export const STANDIN_PLACEHOLDER = 'http://standin.invalid';

/** "shipped" is what people get; "open" also has what the production deployment refuses. */
export type Deployment = 'shipped' | 'open';

const SETTINGS: Record<Deployment, Record<string, string>> = {
  shipped: {},
  open: {
    EXPO_PUBLIC_PRODUCTION_MONOLITH_DEPLOYMENT: 'false',
    EXPO_PUBLIC_GROUP_LIFECYCLE_ENABLED: 'true',
    OPEN_BUILD: 'true',
  },
};

/** The production browser build; made anew only when something in it changed. */
export function buildWeb(deployment: Deployment = 'shipped'): string {
  const { buildDir, fingerprintFile } = placesOf(deployment);
  const settings = { ...standinSettings(STANDIN_PLACEHOLDER), ...SETTINGS[deployment] };
  const fingerprint = hashSources(JSON.stringify(settings));
  if (existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === fingerprint) {
    return buildDir;
  }
  print(`Building the ${deployment} app for the browser…`);
  rmSync(buildDir, { recursive: true, force: true });
  exportApp({ platform: 'web', outputDir: buildDir, settings });
  writeFileSync(fingerprintFile, fingerprint);
  return buildDir;
}

/** The build as it is, however old. */
export function lastWebBuild(deployment: Deployment = 'shipped'): string {
  const { buildDir, fingerprintFile } = placesOf(deployment);
  if (!existsSync(fingerprintFile)) throw new Error('There is no build yet to use again');
  return buildDir;
}

function placesOf(deployment: Deployment) {
  const buildDir = join(cacheDir, deployment === 'open' ? 'web-open' : 'web');
  return { buildDir, fingerprintFile: join(buildDir, 'fingerprint') };
}
