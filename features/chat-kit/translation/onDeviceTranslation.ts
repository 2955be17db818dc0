/*
 * Puts checks around the native translator that findTranslation returns. Without one, capabilities
 * answers that an update is needed, whereas the other methods reject with TRANSLATION_UNAVAILABLE.
 * An answer of the wrong shape becomes a TranslationError whose code callers can branch on, while
 * an error raised by the native side passes through as it is.
 */
import { isRecord } from '@/api/isRecord';
import { findTranslation } from '@/platform/translation/findTranslation';
import type { Translation } from '@/platform/translation/types';
import { isLanguageCode } from './languages';
import { TranslationError } from './TranslationError';
import type { TranslationCapabilities } from './types';

const PROVIDER = 'mlkit-on-device';
const MAX_TEXT_LENGTH = 4000;
const NO_CAPABILITIES: TranslationCapabilities = {
  provider: 'none',
  text: 'native_update_required',
  languages: [],
  maxTextLength: 0,
};

/** The phone's own translator: no text leaves the phone. Every answer is checked. */
export const onDeviceTranslation = {
  capabilities: async (): Promise<TranslationCapabilities> => {
    const native = findTranslation();
    if (!native) return NO_CAPABILITIES;
    const answer = await native.capabilities();
    // The limit must match exactly: an answer of 5000 is refused like one from another provider.
    // Either way the list stays empty and the next check throws.
    const isValid =
      isRecord(answer) && answer.provider === PROVIDER && answer.maxTextLength === MAX_TEXT_LENGTH;
    const languages = isValid ? readLanguages(answer.languages) : [];
    // An empty list is refused too, so 'available' comes with at least one language.
    if (languages.length === 0) throw new TranslationError('TRANSLATION_RESPONSE');
    return { provider: PROVIDER, text: 'available', languages, maxTextLength: MAX_TEXT_LENGTH };
  },
  downloadedModels: async (): Promise<readonly string[]> =>
    readLanguages(await requireNative().downloadedModels()),
  identify: async (text: string): Promise<string> => {
    const language = await requireNative().identify(text);
    if (!isLanguageCode(language)) throw new TranslationError('TRANSLATION_LANGUAGE');
    return language;
  },
  prepare: async (source: string, target: string, wifiOnly: boolean): Promise<void> => {
    await requireNative().prepare(source, target, wifiOnly);
  },
  deleteModel: async (language: string): Promise<void> => {
    await requireNative().deleteModel(language);
  },
  translate: async (text: string, source: string, target: string): Promise<string> => {
    const result = await requireNative().translate(text, source, target);
    if (typeof result !== 'string') throw new TranslationError('TRANSLATION_RESPONSE');
    return result;
  },
};

function requireNative(): Translation {
  const native = findTranslation();
  if (!native) throw new TranslationError('TRANSLATION_UNAVAILABLE');
  return native;
}

/**
 * One bad entry rejects the whole list. Duplicates go, in order of first appearance: ['en', 'de',
 * 'en'] becomes ['en', 'de']. An empty list passes, which is right for a phone without models;
 * capabilities refuses it itself.
 */
function readLanguages(value: unknown): readonly string[] {
  if (!Array.isArray(value) || !value.every(isLanguageCode)) {
    throw new TranslationError('TRANSLATION_RESPONSE');
  }
  return [...new Set(value)];
}
