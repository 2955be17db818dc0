import i18next from 'i18next';
import { initReactI18next } from 'react-i18next';
import {
  APP_LANGUAGES,
  type AppLanguage,
  getSystemLanguage,
  isAppLanguage,
} from '@/config/preferences';

/** One text in every language: a missing language does not compile. */
export type Message = Readonly<Record<AppLanguage, string>>;

const NAMESPACE = 'translation';
const FALLBACK_LANGUAGE: AppLanguage = 'en';

/** The texts of all tables that were loaded so far. */
const loadedMessages: Record<string, Message> = {};

export const i18n = i18next;

/** Sets the texts up; the first screen may draw as soon as this returns. */
export function initI18n(): void {
  const language = getSystemLanguage();
  void i18n.use(initReactI18next).init({
    initAsync: false,
    resources: {
      [language]: { [NAMESPACE]: inLanguage(loadedMessages, language) },
      [FALLBACK_LANGUAGE]: { [NAMESPACE]: inLanguage(loadedMessages, FALLBACK_LANGUAGE) },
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
    i18n.addResourceBundle(language, NAMESPACE, inLanguage(loadedMessages, language));
  }
  await i18n.changeLanguage(language);
}

export function displayLang(key: string): string {
  return APP_LANGUAGES.find((language) => language.key === key)?.display ?? key;
}

/** Pages bring their texts along: these join whatever languages are in use by then. */
export function addMessages(messages: Readonly<Record<string, Message>>): void {
  Object.assign(loadedMessages, messages);
  if (!i18n.isInitialized) return;
  for (const { key: language } of APP_LANGUAGES) {
    if (!i18n.hasResourceBundle(language, NAMESPACE)) continue;
    i18n.addResources(language, NAMESPACE, inLanguage(messages, language));
  }
}

function inLanguage(
  messages: Readonly<Record<string, Message>>,
  language: AppLanguage,
): Record<string, string> {
  return Object.fromEntries(
    Object.entries(messages).map(([key, message]) => [key, message[language]]),
  );
}
