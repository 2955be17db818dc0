import { readFileSync } from 'node:fs';
import type { LinkedPackage } from './linkedPackages';
import { listFiles } from './sourceText';
import type { ExpoModuleSpec } from './types';

/** Their types, and where some hand their properties to the native side. */
const DECLARING = /\.d\.ts$|NativeComponent\.js$/;

/** Known to code alone: React's own touches, and what XML asks for. */
const UNDECLARED = ['onScrollShouldSetResponder', 'xmlns'];

/**
 * Every property that the libraries with native views declare: for Android, for other systems, and
 * for their own JavaScript, which passes its own on.
 */
export function readViewProperties(
  packages: readonly LinkedPackage[],
  expo: Readonly<Record<string, ExpoModuleSpec>>,
): string[] {
  const views = Object.values(expo).flatMap((module) => Object.values(module.views));
  const names = new Set([...UNDECLARED, ...views.flatMap(({ properties }) => properties)]);
  for (const file of packages.flatMap(({ root }) => listFiles(root, DECLARING))) {
    const declared = readFileSync(file, 'utf8').matchAll(/^\s*(?:readonly )?(\w+)\??:/gm);
    for (const [, name = ''] of declared) names.add(name);
  }
  return [...names];
}
