/*
 * Compares the arguments of a call with the declared parameter types, by the differing rules of
 * three binding layers, and words the message for a call that doesn't fit. The checks only answer
 * true or false, so throwing is left to the caller. Turbo and Expo look at number and type of the
 * arguments, Nitro at their number alone.
 */
import type { ExpoFunction, TurboMethod } from './specs/types';

/** Whether React Native's generated code would take these arguments. */
export function fitsTurbo({ params }: TurboMethod, args: readonly unknown[]): boolean {
  // An optional parameter still takes up its place: ['String', 'Number?'] refuses a single
  // argument, but accepts a string and undefined.
  return args.length === params.length && params.every((type, at) => isTurbo(type, args[at]));
}

function isTurbo(type: string, value: unknown): boolean {
  if (type.endsWith('?') && (value === null || value === undefined)) return true;
  const kind = type.replace('?', '');
  if (kind.startsWith('String')) return typeof value === 'string';
  if (/^(Number|Int32|Double|Float)/.test(kind)) return typeof value === 'number';
  if (kind === 'Boolean') return typeof value === 'boolean';
  if (kind === 'Function') return typeof value === 'function';
  if (kind === 'Array') return Array.isArray(value);
  // A type that no line above knows lets any value pass. An array passes as Object too.
  return !/^(Generic)?Object$/.test(kind) || (typeof value === 'object' && value !== null);
}

/** Whether Expo would convert these arguments to the Kotlin function's. */
export function fitsExpo(
  params: ExpoFunction['params'] | undefined,
  args: readonly unknown[],
): boolean {
  if (!params) return true;
  return (
    args.length >= countRequired(params, (type) => type.endsWith('?')) &&
    args.length <= params.length &&
    args.every((value, at) => isKotlin(params[at] ?? '', value))
  );
}

function isKotlin(type: string, value: unknown): boolean {
  // Decided before the kind is looked at, so that even a type unknown below refuses null unless it
  // ends in "?".
  if (value === null || value === undefined) return type.endsWith('?');
  const kind = type.replace('?', '');
  if (kind === 'String') return typeof value === 'string';
  if (/^(Int|Long|Double|Float|Short)$/.test(kind)) return typeof value === 'number';
  if (kind === 'Boolean') return typeof value === 'boolean';
  return !/^(List|Array)\b/.test(kind) || Array.isArray(value);
}

/** Whether Nitro would: it refuses a wrong number of arguments. */
export function fitsNitro(params: readonly string[], args: readonly unknown[]): boolean {
  const required = countRequired(params, (type) => type.startsWith('std::optional'));
  return args.length >= required && args.length <= params.length;
}

function countRequired(params: readonly string[], isOptional: (type: string) => boolean): number {
  // The place of the last required parameter, not the number of required ones: ['String', 'Int?',
  // 'Boolean'] gives 3, as the one in the middle can't be left out, and ['String', 'Int?'] gives
  // 1.
  return params.reduce((count, type, at) => (isOptional(type) ? count : at + 1), 0);
}

/** A refused call, without the values: they may be secrets. */
export function describeMisfit(
  name: string,
  params: readonly string[] | null | undefined,
  args: readonly unknown[],
): string {
  const given = args.map((value) => {
    // For null and arrays typeof would say "object", which hides the usual cause of a misfit.
    if (value === null) return 'null';
    return Array.isArray(value) ? 'array' : typeof value;
  });
  return `${name}(${(params ?? []).join(', ')}) was called with (${given.join(', ')})`;
}

/** The phone has it, and nothing here does its work. */
export function notWritten(name: string): string {
  return `${name} isn’t written yet, see tools/phone/modules`;
}
