/*
 * Builds one record of Expo module specs, keyed by module name, from Kotlin sources. The files of
 * a linked project are also joined into one text, which is handed over along with each module's
 * own file. The core's default modules come next, and constants last, because they are pushed onto
 * entries that must exist by then.
 */
import { readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { projectRoot } from '../../paths';
import { COMPUTED_CONSTANTS } from './computedConstants';
import type { ExpoProject } from './linkedPackages';
import { readDefinition } from './readExpoDefinition';
import { listFiles, withoutComments } from './sourceText';
import type { ExpoModuleSpec } from './types';

const CORE = 'expo-modules-core/android/src/main/java/expo/modules/kotlin/defaultmodules';

/** Expo's modules: each is defined in Kotlin, in a small language of its own. */
export function readExpoModules(projects: readonly ExpoProject[]): Record<string, ExpoModuleSpec> {
  const found: Record<string, ExpoModuleSpec> = {};
  for (const { sourceDir, modules } of projects) {
    const files = listFiles(join(sourceDir, 'src/main/java'), /\.kt$/);
    const everything = files.map(readKotlin).join('\n');
    for (const { classifier } of modules) {
      // A classifier such as "a.b.FooModule" is looked for as a path ending in
      // "/a/b/FooModule.kt"; without such a file the module is left out.
      const file = files.find((path) => path.endsWith(`/${classifier.replaceAll('.', '/')}.kt`));
      if (file) Object.assign(found, readModule(file, everything));
    }
  }
  for (const file of listFiles(join(projectRoot, 'node_modules', CORE), /Module\.kt$/)) {
    Object.assign(found, readModule(file, readKotlin(file)));
  }
  for (const [name, file] of Object.entries(COMPUTED_CONSTANTS)) {
    // For a name that wasn't found, the optional chain skips the argument too, so its file isn't
    // even read.
    found[name]?.properties.push(...readConstants(join(projectRoot, 'node_modules', file)));
  }
  return found;
}

/** The keys of the map that Kotlin fills. */
function readConstants(file: string): string[] {
  // Both spellings must begin their line, so of two pairs on one line only the first is found.
  const entries = readKotlin(file).matchAll(/^\s*(?:this\["(\w+)"\] =|"(\w+)" to )/gm);
  return Array.from(entries, ([, set, listed]) => set ?? listed ?? '');
}

const readKotlin = (file: string) => withoutComments(readFileSync(file, 'utf8'));

function readModule(file: string, everything: string): Record<string, ExpoModuleSpec> {
  // A definition without a name takes that of its file: "FooModule.kt" gives "Foo".
  const definition = readDefinition(readKotlin(file), everything);
  return { [definition.name ?? basename(file, '.kt').replace(/Module$/, '')]: definition };
}
