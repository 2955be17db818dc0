/*
 * Reads from Java sources which methods and view properties a library offers to the app, for
 * packages that have no codegenConfig. Each Java file is stripped of comments and searched for
 * annotations. The parameter list behind each match is then cut out and its types translated into
 * the names that the specs use. Modules and views are filed under the name that their getName
 * returns, so a file with annotations must have one that can be read.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { LinkedPackage } from './linkedPackages';
import { findClosing, listFiles, splitList, withoutComments } from './sourceText';
import type { AnnotatedViewSpec, TurboMethod, TurboModuleSpec } from './types';

type Annotated = {
  modules: Record<string, TurboModuleSpec>;
  views: Record<string, AnnotatedViewSpec>;
};

/**
 * The lookahead leaves the opening bracket out of the match, so the match ends exactly where
 * readParameters expects that bracket. PROPERTY does the same.
 */
const METHOD = /@ReactMethod\b(?:\([^)]*\))?\s+public (\w+) (\w+)(?=\()/g;
const PROPERTY = /@ReactProp\(\s*name = "(\w+)"[^)]*\)\s+public void \w+(?=\()/g;
const EVENT = /"registrationName",\s*"(\w+)"/g;

/** By their Java names. Objects may be missing; the rest are numbers. */
const TYPES: Readonly<Record<string, string>> = {
  void: 'Void',
  boolean: 'Boolean',
  String: 'String?',
  ReadableMap: 'Object?',
  WritableMap: 'Object?',
  ReadableArray: 'Array?',
  Callback: 'Function?',
};

/** Libraries without a specification: annotations in their Java code say what the app may call. */
export function readAnnotatedModules(packages: readonly LinkedPackage[]): Annotated {
  const found: Annotated = { modules: {}, views: {} };
  for (const { root } of packages) {
    // A package with codegenConfig describes itself in a specification, so its annotations aren't
    // read.
    if (JSON.parse(readFileSync(join(root, 'package.json'), 'utf8')).codegenConfig) continue;
    for (const file of listFiles(join(root, 'android/src/main'), /\.java$/)) {
      const source = withoutComments(readFileSync(file, 'utf8'));
      const methods = [...source.matchAll(METHOD)];
      const properties = [...source.matchAll(PROPERTY)];
      if (methods.length > 0) {
        found.modules[readName(file, source)] = {
          isOnAndroid: true,
          methods: Object.fromEntries(
            methods.map((match) => [match[2], readMethod(match[1], readParameters(source, match))]),
          ),
        };
      }
      if (properties.length > 0) {
        found.views[readName(file, source)] = {
          properties: Object.fromEntries(
            properties.map((match) => [match[1], readParameters(source, match)[1] ?? '']),
          ),
          events: Array.from(source.matchAll(EVENT), ([, name = '']) => name),
        };
      }
    }
  }
  return found;
}

function readMethod(returned = '', javaTypes: readonly string[]): TurboMethod {
  // The promise is no argument of the caller's. A void method with (String, Promise) becomes
  // params ["String?"] and returns "Promise".
  const params = javaTypes.filter((type) => type !== 'Promise');
  const isPromise = params.length < javaTypes.length;
  return { params: params.map(nameType), returns: isPromise ? 'Promise' : nameType(returned) };
}

/**
 * Covers int, double, float and the like, and also any type that the table doesn't list.
 */
const nameType = (javaType: string): string => TYPES[javaType] ?? 'Number';

/** The Java types. */
function readParameters(source: string, match: RegExpExecArray): string[] {
  const open = match.index + match[0].length;
  return splitList(source.slice(open + 1, findClosing(source, open))).map(
    (parameter) =>
      parameter
        .replace(/@\w+|\bfinal\b/g, '')
        .trim()
        .split(/\s/)[0] ?? '',
  );
}

function readName(file: string, source: string): string {
  // getName returns either a quoted text or a constant. A constant is looked up in the same file,
  // and a name found in neither way stops the reading with an error.
  const [, text, constant = ''] = /getName\(\) \{\s*return (?:"(\w+)"|(\w+));/.exec(source) ?? [];
  const name = text ?? new RegExp(`\\b${constant} = "(\\w+)"`).exec(source)?.[1];
  if (!name) throw new Error(`${file} gives its name in another way now`);
  return name;
}
