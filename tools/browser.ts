import { execFileSync } from 'node:child_process';
import {
  createReadStream,
  createWriteStream,
  existsSync,
  mkdirSync,
  renameSync,
  rmSync,
} from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { brotliDecompress, createBrotliDecompress } from 'node:zlib';
import { type Browser, chromium, type LaunchOptions } from 'playwright-core';
import { cacheDir, projectRoot } from './paths';

const packedDir = join(projectRoot, 'node_modules/@sparticuz/chromium/bin');
const unpackedDir = join(cacheDir, 'chromium');

const ARGUMENTS = [
  '--no-sandbox',
  // A microphone that hears beeps, and a user who allows it.
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
  // A call is heard without a touch of the page.
  '--autoplay-policy=no-user-gesture-required',
];

/**
 * A headless Chromium: the one named by CHROME_PATH, the packed Linux build among the development
 * packages, or an installed Chrome.
 */
export async function launchBrowser(): Promise<Browser> {
  const options = await launchOptions();
  const launch = () => chromium.launch({ headless: true, args: ARGUMENTS, ...options });
  try {
    // On a machine that was idle the packed build sometimes crashes as it starts, but not twice.
    return await launch().catch(launch);
  } catch (error) {
    const tried = options.executablePath ?? 'an installed Chrome';
    throw new Error(
      `No browser could be started (tried ${tried}). Install Chrome and set CHROME_PATH to its program file.\n${error}`,
    );
  }
}

async function launchOptions(): Promise<LaunchOptions> {
  const chromePath = process.env.CHROME_PATH;
  if (chromePath) return { executablePath: chromePath };
  if (process.platform !== 'linux' || process.arch !== 'x64') return { channel: 'chrome' };
  if (!existsSync(unpackedDir)) await unpackChromium();
  const executablePath = join(unpackedDir, 'chromium');
  return { executablePath, env: { ...process.env, ...missingLibrariesEnv(executablePath) } };
}

/** Unpacks beside the final place and renames, so that a second process never meets half a file. */
async function unpackChromium(): Promise<void> {
  const target = `${unpackedDir}.${process.pid}`;
  mkdirSync(join(target, 'lib'), { recursive: true });
  await pipeline(
    createReadStream(join(packedDir, 'chromium.br')),
    createBrotliDecompress(),
    createWriteStream(join(target, 'chromium'), { mode: 0o755 }),
  );
  const libraries = await promisify(brotliDecompress)(
    await readFile(join(packedDir, 'al2023.tar.br')),
  );
  execFileSync('tar', ['-x', '-C', target], { input: libraries });
  try {
    renameSync(target, unpackedDir);
  } catch {
    rmSync(target, { recursive: true });
  }
}

/** Minimal machines lack the few shared libraries that the package brings along. */
function missingLibrariesEnv(executablePath: string): Record<string, string> {
  const linked = execFileSync('ldd', [executablePath], { encoding: 'utf8' });
  return linked.includes('not found') ? { LD_LIBRARY_PATH: join(unpackedDir, 'lib') } : {};
}
