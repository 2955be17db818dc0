/*
 * Keeps a target language and a Wi-Fi rule for each owner as JSON in the key-value store. Writing
 * and reading both go through parse, so an invalid value is never stored and a damaged one throws.
 */
import { isRecord } from '@/api/isRecord';
import { keyValue } from '@/platform/key-value/keyValue';
import { isLanguageCode } from './languages';
import type { TranslationPreferences } from './types';

/**
 * Undefined means that nothing is stored; broken JSON throws instead.
 */
export function readTranslationPreferences(owner: string): TranslationPreferences | undefined {
  const stored = keyValue.get(keyOf(owner));
  return stored === null ? undefined : parse(JSON.parse(stored));
}

export function writeTranslationPreferences(
  owner: string,
  preferences: TranslationPreferences,
): void {
  keyValue.set(keyOf(owner), JSON.stringify(parse(preferences)));
}

/**
 * Encoding keeps separators in an id out of the key: 'a:b' ends as 'a%3Ab'.
 */
function keyOf(owner: string): string {
  if (!owner) throw new Error('Translation owner is required');
  return `zant.im.translation-preferences.v1:${encodeURIComponent(owner)}`;
}

function parse(value: unknown): TranslationPreferences {
  if (!isRecord(value) || !isLanguageCode(value.target) || typeof value.wifiOnly !== 'boolean') {
    throw new Error('Invalid translation preferences');
  }
  return { target: value.target, wifiOnly: value.wifiOnly };
}
