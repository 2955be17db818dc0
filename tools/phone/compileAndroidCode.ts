/*
 * Runs the Hermes compiler over the built bundle just to learn whether it accepts the code, so the
 * bundle has to be built first. The bytecode goes to the null device, and a refusal becomes an
 * error with the start of the compiler's output.
 */
import { spawnSync } from 'node:child_process';
import { devNull } from 'node:os';
import { join } from 'node:path';
import { projectRoot } from '../paths';
import { findAndroidCode } from './buildAndroid';

const COMPILERS: Partial<Record<NodeJS.Platform, string>> = {
  darwin: 'osx-bin/hermesc',
  linux: 'linux64-bin/hermesc',
  win32: 'win64-bin/hermesc.exe',
};

/** Node takes syntax that the phone's engine may refuse: its own compiler tells. */
export function compileAndroidCode(): void {
  const compiler = COMPILERS[process.platform];
  if (!compiler) throw new Error(`The phone's compiler doesn't run on ${process.platform}`);
  const path = join(projectRoot, 'node_modules/hermes-compiler/hermesc', compiler);
  const args = ['-O0', '-w', '-emit-binary', '-out', devNull, findAndroidCode()];
  const { status, stderr } = spawnSync(path, args, { encoding: 'utf8' });
  if (status !== 0) throw new Error(stderr.slice(0, 4000));
}
