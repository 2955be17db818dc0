/*
 * Holds one replaceable translation reference, null until set, and returns it as is.
 */
import type { Translation } from './types';

let translation: Translation | null = null;

export function findTranslation(): Translation | null {
  return translation;
}

export function setTranslation(module: Translation | null): void {
  translation = module;
}
