import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { join } from 'node:path';
import { cacheDir } from '../paths';
import { print } from '../print';
import { standinSettings } from '../standin/settings';
import { STANDIN_PLACEHOLDER } from '../web/buildWeb';
import { exportApp } from '../web/exportApp';
import { hashSources } from '../web/hashSources';
import { readNativeSpecs } from './specs/readNativeSpecs';
import type { NativeSpecs } from './specs/types';

export type AndroidBuild = {
  /** The app's code, which looks for the stand-in at the placeholder. */
  code: string;
  specs: NativeSpecs;
  readSourceMap(): SourceMap;
};

/** Says neither yes nor no, so the app is the shipped one until a journey puts "false" in its place. */
export const DEPLOYMENT_PLACEHOLDER = 'deployment-of-the-journey';

const buildDir = join(cacheDir, 'phone');
const fingerprintFile = join(buildDir, 'fingerprint');
const specsFile = join(buildDir, 'specs.json');
const codeDir = join(buildDir, '_expo/static/js/android');

/** The production bundle with readable lines, and the list of what the phone offers it. */
export function buildAndroid(): void {
  const settings = {
    ...standinSettings(STANDIN_PLACEHOLDER),
    EXPO_PUBLIC_PRODUCTION_MONOLITH_DEPLOYMENT: DEPLOYMENT_PLACEHOLDER,
  };
  const fingerprint = hashSources(JSON.stringify(settings));
  const isCurrent =
    existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === fingerprint;
  if (!isCurrent) {
    print('Building the app for the phone…');
    rmSync(buildDir, { recursive: true, force: true });
    exportApp({ platform: 'android', outputDir: buildDir, settings, isReadable: true });
    writeFileSync(fingerprintFile, fingerprint);
  }
  writeFileSync(specsFile, JSON.stringify(readNativeSpecs()));
}

export function loadAndroidBuild(): AndroidBuild {
  const file = findAndroidCode();
  let sourceMap: SourceMap | undefined;
  return {
    code: readFileSync(file, 'utf8'),
    specs: JSON.parse(readFileSync(specsFile, 'utf8')),
    readSourceMap: () => {
      sourceMap ??= new SourceMap(JSON.parse(readFileSync(`${file}.map`, 'utf8')));
      return sourceMap;
    },
  };
}

/** A file that is part of the app, by the digest of its content. */
export const readBuiltAsset = (md5: string): Buffer => readFileSync(join(buildDir, 'assets', md5));

export function findAndroidCode(): string {
  const name = existsSync(codeDir) && readdirSync(codeDir).find((file) => file.endsWith('.js'));
  if (!name) throw new Error('There is no build of the app for the phone yet');
  return join(codeDir, name);
}
