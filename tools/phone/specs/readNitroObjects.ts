/*
 * Reads the methods and getters of Nitro objects out of C++. The generated source tells which
 * names are registered, the header beside it tells the parameter types, and a source in the
 * package's cpp folder can add methods of its own. A package without the generated folder adds
 * nothing, since listFiles then gives an empty list.
 */
import { readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import type { LinkedPackage } from './linkedPackages';
import { findClosing, listFiles, splitList } from './sourceText';
import type { NitroObjectSpec } from './types';

/** Nitro's objects: generated C++ registers each of their methods by name. */
export function readNitroObjects(
  packages: readonly LinkedPackage[],
): Record<string, NitroObjectSpec> {
  const found: Record<string, NitroObjectSpec> = {};
  for (const { root } of packages) {
    for (const file of listFiles(join(root, 'nitrogen/generated/shared'), /Hybrid\w+Spec\.cpp$/)) {
      const source = readFileSync(file, 'utf8');
      const header = readFileSync(file.replace('.cpp', '.hpp'), 'utf8');
      const methods: Record<string, string[]> = {};
      // The name that the app calls and the C++ method behind it may differ: the first becomes the
      // key, the second is looked up in the header.
      for (const [, name = '', implementation = ''] of source.matchAll(
        /registerHybridMethod\("(\w+)", &\w+::(\w+)/g,
      )) {
        methods[name] = readParameters(header, implementation);
      }
      const byHand = basename(file).replace('Spec', '');
      // For "HybridFooSpec.cpp" this looks for "HybridFoo.cpp", at any depth.
      const own = listFiles(join(root, 'cpp'), /\.cpp$/).find((path) => basename(path) === byHand);
      // Assigned last, so a raw method replaces a generated one of the same name.
      if (own) Object.assign(methods, readRawMethods(own));
      found[basename(file).replace(/^Hybrid|Spec\.cpp$/g, '')] = {
        methods,
        getters: Array.from(
          source.matchAll(/registerHybridGetter\("(\w+)"/g),
          ([, name = '']) => name,
        ),
      };
    }
  }
  return found;
}

/** Some methods are registered by hand, with nothing but the number of their parameters. */
function readRawMethods(file: string): Record<string, string[]> {
  const found = readFileSync(file, 'utf8').matchAll(/registerRawHybridMethod\("(\w+)", (\d+)/g);
  // A count of 2 gives ['jsi::Value', 'jsi::Value']: the length is right even though the types
  // aren't known.
  return Object.fromEntries(
    Array.from(found, ([, name, count]) => [name, Array(Number(count)).fill('jsi::Value')]),
  );
}

function readParameters(header: string, name: string): string[] {
  const start = new RegExp(`virtual [^;{]*\\b${name}\\(`).exec(header);
  if (!start) throw new Error(`No declaration of ${name}`);
  // The match ends with the opening bracket, so its last character is where findClosing has to
  // start.
  const open = start.index + start[0].length - 1;
  // "const std::string& path" loses "const " and then "& path", which leaves "std::string".
  return splitList(header.slice(open + 1, findClosing(header, open))).map((parameter) =>
    parameter.replace(/^const /, '').replace(/&?\s*\w+$/, ''),
  );
}
