import i18next from 'i18next';
import { initReactI18next } from 'react-i18next';
import {
  APP_LANGUAGES,
  type AppLanguage,
  getSystemLanguage,
  isAppLanguage,
} from '@/config/preferences';
import type { Message } from './defineMessages';
import { MESSAGES } from './messages';

const NAMESPACE = 'translation';
const FALLBACK_LANGUAGE: AppLanguage = 'en';

export const i18n = i18next;

/** Sets the texts up; the first screen may draw as soon as this returns. */
export function initI18n(): void {
  const language = getSystemLanguage();
  void i18n.use(initReactI18next).init({
    initAsync: false,
    resources: {
      [language]: { [NAMESPACE]: buildTable(language) },
      [FALLBACK_LANGUAGE]: { [NAMESPACE]: buildTable(FALLBACK_LANGUAGE) },
    },
    lng: language,
    fallbackLng: FALLBACK_LANGUAGE,
    keySeparator: false,
    nsSeparator: false,
    interpolation: { escapeValue: false },
  });
}

/** A code that is no app language means simplified Chinese. */
export async function changeLanguage(code: string): Promise<void> {
  const language = isAppLanguage(code) ? code : getSystemLanguage();
  if (language === i18n.language) return;
  if (!i18n.hasResourceBundle(language, NAMESPACE)) {
    i18n.addResourceBundle(language, NAMESPACE, buildTable(language));
  }
  await i18n.changeLanguage(language);
}

export function displayLang(key: string): string {
  return APP_LANGUAGES.find((language) => language.key === key)?.display ?? key;
}

function buildTable(language: AppLanguage): Record<string, string> {
  const rows: [string, Message][] = Object.entries(MESSAGES);
  return Object.fromEntries(rows.map(([key, message]) => [key, message[language]]));
}
