import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Phones have these parts of `Intl`, which belongs to the system and not to the engine. */
export const INTL_NAMES: readonly string[] = [
  'Collator',
  'DateTimeFormat',
  'NumberFormat',
  'getCanonicalLocales',
];
/** Without it Node's errors would tell no places. */
const FOR_US = ['Error.stackTraceLimit', 'Error.prepareStackTrace'];

/** Every name that the phone's engine has by itself, such as "Array.prototype.at". */
export const ENGINE_NAMES: ReadonlySet<string> = new Set(
  readFileSync(join(__dirname, 'engine-names.txt'), 'utf8').split('\n').filter(Boolean),
);

/** Takes away what Node's engine has and the phone's lacks. */
export function removeForeignNames(global: Record<string, unknown>): void {
  const intl = global.Intl as Record<string, unknown>;
  removeNames(global, '');
  // No global name leads to what all typed arrays share.
  removeNames(Object.getPrototypeOf(global.Uint8Array), 'TypedArray.');
  for (const name of Object.getOwnPropertyNames(intl))
    if (!INTL_NAMES.includes(name)) delete intl[name];
}

function removeNames(owner: object, path: string): void {
  for (const name of Object.getOwnPropertyNames(owner)) {
    const full = path + name;
    if (full === 'Intl' || full === 'globalThis' || FOR_US.includes(full)) continue;
    if (!ENGINE_NAMES.has(full)) {
      Reflect.deleteProperty(owner, name);
      continue;
    }
    const value = Object.getOwnPropertyDescriptor(owner, name)?.value;
    const isLeaf = value === null || !['object', 'function'].includes(typeof value);
    if (!isLeaf && name !== 'constructor') removeNames(value, `${full}.`);
  }
}
