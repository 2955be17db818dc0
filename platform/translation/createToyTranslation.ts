import type { Translation } from './types';

const LANGUAGES = ['en', 'zh', 'vi', 'th', 'ja', 'ko', 'fr', 'de', 'es', 'ru'];
/** Letters that tell a language by themselves; any other text passes for English. */
const LETTERS = [
  ['ja', /[\u3040-\u30ff]/],
  ['ko', /[\uac00-\ud7af]/],
  ['zh', /\p{Script=Han}/u],
  ['th', /\p{Script=Thai}/u],
  ['ru', /\p{Script=Cyrillic}/u],
  ['vi', /[ăđơưạảấầẩẫậắằẳẵặẹẻẽếềểễệỉịọỏốồổỗộớờởỡợụủứừửữựỳỵỷỹ]/i],
] as const;

/** Understands no language: it marks a text with the one that it should be in. */
export function createToyTranslation(hasWifi: () => boolean): Translation {
  const models = new Set<string>();
  return {
    capabilities: async () => ({
      provider: 'mlkit-on-device',
      languages: LANGUAGES,
      maxTextLength: 4000,
    }),
    downloadedModels: async () => [...models],
    identify: async (text) => LETTERS.find(([, letters]) => letters.test(text))?.[0] ?? 'en',
    prepare: async (source, target, wifiOnly) => {
      if (wifiOnly && !hasWifi()) throw new Error('TRANSLATION_WIFI_REQUIRED');
      models.add(source).add(target);
    },
    deleteModel: async (language) => {
      models.delete(language);
    },
    translate: async (text, _source, target) => `[${target}] ${text}`,
  };
}
