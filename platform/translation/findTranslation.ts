import { requireOptionalNativeModule } from 'expo';
import type { Translation } from './types';

const FUNCTIONS = [
  'capabilities',
  'downloadedModels',
  'identify',
  'prepare',
  'deleteModel',
  'translate',
] as const satisfies readonly (keyof Translation)[];

/** Null in builds without the module, or with one that lacks a function. */
export function findTranslation(): Translation | null {
  const native = requireOptionalNativeModule<Partial<Translation>>('ZantTranslation');
  return native && FUNCTIONS.every((name) => native[name]) ? (native as Translation) : null;
}
