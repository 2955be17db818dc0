import { spawnSync } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from '../paths';
import { loadSharedCodeLater } from './loadSharedCodeLater';

type Export = {
  platform: 'web' | 'android';
  outputDir: string;
  /** Build settings, as environment variables. */
  settings?: Record<string, string>;
  /** Leaves the code as text with its own lines, and tells where each came from. */
  isReadable?: boolean;
  /** Another app than this one. */
  appDir?: string;
};

/** A production bundle, as users get it. */
export function exportApp({
  platform,
  outputDir,
  settings,
  isReadable = false,
  appDir = projectRoot,
}: Export): void {
  const readable = ['--no-bytecode', '--no-minify', '--source-maps', 'external'];
  const expo = join(projectRoot, 'node_modules/expo/bin/cli');
  const { status, stdout, stderr } = spawnSync(
    process.execPath,
    [
      expo,
      'export',
      ...['--platform', platform, '--output-dir', outputDir],
      ...(isReadable ? readable : []),
    ],
    {
      cwd: appDir,
      encoding: 'utf8',
      maxBuffer: 2 ** 28,
      env: { ...process.env, ...settings, NODE_ENV: 'production', CI: '1' },
    },
  );
  if (status !== 0) throw new Error(`The ${platform} build failed:\n${stdout}\n${stderr}`);
  if (platform === 'web') loadSharedCodeLater(outputDir);
}

/** Bytes of code in an exported Android bundle. */
export function androidCodeSize(outputDir: string): number {
  const codeDir = join(outputDir, '_expo/static/js/android');
  return readdirSync(codeDir).reduce((sum, file) => sum + statSync(join(codeDir, file)).size, 0);
}

export function inMegabytes(bytes: number): string {
  return `${(bytes / 1e6).toFixed(1)} MB`;
}
