import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from '../../paths';
import { listFiles } from './sourceText';
import type { ExpoModuleSpec } from './types';

type Package = {
  dependencies?: Record<string, string>;
  peerDependencies?: Record<string, string>;
};

/** Their types, and where some hand their properties to the native side. */
const DECLARING = /\.d\.ts$|NativeComponent\.js$/;

/** React Native's own, in a package of their own. */
const LISTS = '@react-native/virtualized-lists';

/** Known to code alone: React's own touches, what XML asks for, and what only browsers have. */
const UNDECLARED = ['onScrollShouldSetResponder', 'xmlns', 'activeThumbColor'];

/**
 * Every property that a library with views declares: for Android, for other systems, and for its own
 * JavaScript, which passes them all on.
 */
export function readViewProperties(expo: Readonly<Record<string, ExpoModuleSpec>>): string[] {
  const views = Object.values(expo).flatMap((module) => Object.values(module.views));
  const names = new Set([...UNDECLARED, ...views.flatMap(({ properties }) => properties)]);
  for (const file of listViewLibraries().flatMap((root) => listFiles(root, DECLARING))) {
    const declared = readFileSync(file, 'utf8').matchAll(/^\s*(?:readonly )?(\w+)\??:/gm);
    for (const [, name = ''] of declared) names.add(name);
  }
  return [...names];
}

function listViewLibraries(): string[] {
  const { dependencies = {} } = readPackage(projectRoot);
  return [...Object.keys(dependencies), LISTS]
    .map((name) => join(projectRoot, 'node_modules', name))
    .filter((root) => {
      const { peerDependencies = {} } = readPackage(root);
      return 'react-native' in peerDependencies || root.endsWith('/react-native');
    });
}

const readPackage = (root: string): Package =>
  JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
