import { ENGINE_NAMES, INTL_NAMES } from '../phone/engine';
import { withoutComments } from './readImports';
import type { Module } from './readModules';

/** Neither tests and browsers nor the pages inside web views run on the phone's engine. */
const ELSEWHERE = /^(tools|e2e|ui\/chart\/page)\/|\.(test|web|node)\.tsx?$|\/testing\//;

/** Methods that types and browsers know. Their owners can't be told from the text alone. */
const FOREIGN_METHODS = [
  'getOrInsert',
  'getOrInsertComputed',
  'setFromBase64',
  'setFromHex',
  'toBase64',
  'toHex',
  'toSorted',
  'toTemporalInstant',
  'transferToFixedLength',
];
const FOREIGN_GLOBALS = ['Atomics', 'FinalizationRegistry', 'Iterator', 'WebAssembly'];

const OF_OWNER = /(?<![\w.])([A-Z]\w+)\.(\w+)\(/g;
const METHOD = new RegExp(`\\.(${FOREIGN_METHODS.join('|')})\\(`, 'g');
const GLOBAL = new RegExp(`(?<![\\w.'])(${FOREIGN_GLOBALS.join('|')})\\b(?=[.(])`, 'g');
/** What Maps and Sets hand out is no array: it can only be gone through. */
const ON_ITERATOR = /(?<!\bObject)\.(?:values|entries)\(\)\s*\.((?!next\b|return\b)\w+)\(/g;

/** Names that compile and crash on the phone at their first use. */
export function findEngineFaults(modules: ReadonlyMap<string, Module>): string[] {
  return Array.from(modules).flatMap(([path, { source }]) =>
    ELSEWHERE.test(path)
      ? []
      : findForeignNames(withoutComments(source)).map(
          (name) => `${path}: the phone's engine has no ${name}`,
        ),
  );
}

export function findForeignNames(code: string): string[] {
  const owned = Array.from(code.matchAll(OF_OWNER), ([, owner = '', name = '']) =>
    isForeign(owner, name) ? `${owner}.${name}` : '',
  );
  const others = [METHOD, GLOBAL, ON_ITERATOR].flatMap((pattern) =>
    Array.from(code.matchAll(pattern), ([, name = '']) => name),
  );
  return [...owned.filter(Boolean), ...others];
}

function isForeign(owner: string, name: string): boolean {
  if (owner === 'Intl') return !INTL_NAMES.includes(name);
  if (!ENGINE_NAMES.has(`${owner}.prototype`) && !['JSON', 'Math', 'Reflect'].includes(owner)) {
    return false;
  }
  return !ENGINE_NAMES.has(`${owner}.${name}`) && !ENGINE_NAMES.has(`TypedArray.${name}`);
}
