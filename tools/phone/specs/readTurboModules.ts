/*
 * Turns specifications into methods with named parameter and return types, and notes whether
 * Android's code mentions each module. For a package with a codegenConfig, the native code is
 * joined into one text, the specification files are parsed by React Native's own code generator,
 * and each module's title is searched for in that text. Parsed annotations are flattened into
 * short names at the end.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { projectRoot } from '../../paths';
import type { LinkedPackage } from './linkedPackages';
import { listFiles } from './sourceText';
import type { TurboMethod, TurboModuleSpec } from './types';

/** What React Native's code generator makes of a specification. */
type Annotation = {
  type: string;
  /**
   * What a nullable annotation wraps; withoutNull takes it out.
   */
  typeAnnotation?: Annotation;
  params?: { typeAnnotation: Annotation; optional: boolean }[];
  returnTypeAnnotation?: Annotation;
};
type Schema = {
  modules: Record<
    string,
    {
      type: string;
      moduleName: string;
      spec: { methods: { name: string; typeAnnotation: Annotation }[] };
    }
  >;
};
type Parser = { parseFile(file: string): Schema };

/**
 * "Native" must begin the file's name: "NativeFoo.ts" counts, "FooNative.ts" and "NativeFoo.d.ts"
 * don't.
 */
const SPECIFICATION = /(^|\/)Native\w+(?<!\.d)\.(js|ts|tsx)$/;

/** The modules whose C++ and Java code is generated from specifications in Flow or TypeScript. */
export function readTurboModules(
  packages: readonly LinkedPackage[],
): Record<string, TurboModuleSpec> {
  const found: Record<string, TurboModuleSpec> = {};
  for (const { name, root } of packages) {
    const { codegenConfig } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
    // Leaving here spares reading all the native code of a package that has no specifications.
    if (!codegenConfig) continue;
    const isCore = name === 'react-native';
    const native = readNativeCode(root, isCore);
    for (const file of listFiles(
      join(root, isCore ? 'src' : codegenConfig.jsSrcsDir),
      SPECIFICATION,
    )) {
      // A plain search of the text keeps files that merely have a fitting name away from the
      // parser.
      if (!readFileSync(file, 'utf8').includes('extends TurboModule')) continue;
      for (const [title, module] of Object.entries(parse(file).modules)) {
        if (module.type !== 'NativeModule') continue;
        // For the title "NativeFoo", the whole words "NativeFoo", "NativeFooSpec" and
        // "NativeFooCxxSpec" all count.
        const isOnAndroid = new RegExp(`\\b${title}(Cxx)?(Spec)?\\b`).test(native);
        // Some names have a specification for each system.
        if (found[module.moduleName] && !isOnAndroid) continue;
        // Whichever specification comes first, the one on Android ends up here: it replaces an
        // earlier entry, while one for another system only fills a gap. A module that no Android
        // code mentions is still listed, with isOnAndroid false.
        found[module.moduleName] = { isOnAndroid, methods: readMethods(module.spec.methods) };
      }
    }
  }
  return found;
}

function parse(file: string): Schema {
  // Resolves from the project's package.json, so that the parser is the one the project itself has
  // installed.
  const load = createRequire(join(projectRoot, 'package.json'));
  const parsers = '@react-native/codegen/lib/parsers';
  const isFlow = file.endsWith('.js');
  const { FlowParser, TypeScriptParser } = load(
    isFlow ? `${parsers}/flow/parser.js` : `${parsers}/typescript/parser.js`,
  ) as Record<string, new () => Parser>;
  const Parser = isFlow ? FlowParser : TypeScriptParser;
  if (!Parser) throw new Error('React Native’s code generator has another parser now');
  return new Parser().parseFile(file);
}

/** Some specifications are for other systems alone: then nothing here carries them out. */
function readNativeCode(root: string, isCore: boolean): string {
  // The folders may be absent, which gives no files, but the single C++ file of the core is read
  // by its path and throws if it has moved.
  const files = isCore
    ? [
        ...listFiles(join(root, 'ReactAndroid/src/main'), /\.(java|kt|cpp|h)$/),
        join(root, 'ReactCommon/react/nativemodule/defaults/DefaultTurboModules.cpp'),
      ]
    : [
        ...listFiles(join(root, 'android'), /\.(java|kt|cpp|h)$/),
        ...listFiles(join(root, 'cpp'), /\.(cpp|h)$/),
      ];
  return files.map((file) => readFileSync(file, 'utf8')).join('\n');
}

function readMethods(
  methods: { name: string; typeAnnotation: Annotation }[],
): Record<string, TurboMethod> {
  const found: Record<string, TurboMethod> = {};
  for (const { name, typeAnnotation } of methods) {
    // The wrapper has to go first, or a nullable function would be taken for something else and
    // skipped.
    const type = withoutNull(typeAnnotation);
    if (type.type !== 'FunctionTypeAnnotation') continue;
    found[name] = {
      params: (type.params ?? []).map((param) => nameType(param.typeAnnotation, param.optional)),
      returns: type.returnTypeAnnotation ? nameType(type.returnTypeAnnotation) : 'Void',
    };
  }
  return found;
}

function withoutNull(annotation: Annotation): Annotation {
  const { type, typeAnnotation } = annotation;
  // Takes off one layer, and otherwise returns the very same object, which nameType relies on.
  return type === 'NullableTypeAnnotation' && typeAnnotation ? typeAnnotation : annotation;
}

function nameType(annotation: Annotation, isOptional = false): string {
  const type = withoutNull(annotation);
  // A nullable "StringTypeAnnotation" becomes "String?". Being optional as well adds no second
  // mark.
  return type.type.replace('TypeAnnotation', '') + (isOptional || type !== annotation ? '?' : '');
}
