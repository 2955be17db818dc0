const LANGUAGE_CODE = /^[a-z]{2,3}$/;
/** The one language that needs no model of its own. */
export const BUILT_IN_LANGUAGE = 'en';

export function isLanguageCode(value: unknown): value is string {
  return typeof value === 'string' && LANGUAGE_CODE.test(value);
}

/** What people with that language set in the app most likely read; empty where it isn't offered. */
export function defaultTranslationLanguage(locale: string, languages: readonly string[]): string {
  const code = locale.toLowerCase();
  return [code, code.split('-')[0] ?? ''].find((option) => languages.includes(option)) ?? '';
}

/** The models that are still missing on the phone. */
export function requiredTranslationModels(
  source: string,
  target: string,
  downloaded: readonly string[],
): readonly string[] {
  return [...new Set([source, target])].filter(
    (code) => code !== BUILT_IN_LANGUAGE && !downloaded.includes(code),
  );
}
