import '@/ui/i18n/messages/translationLanguages';
import { hasMessage, type Translate } from '@/ui/i18n/t';

/** In the app's language; the code itself for one that has no name here. */
export function languageName(code: string, t: Translate): string {
  const key = `messageTranslation.languages.${code}`;
  return hasMessage(key) ? t(key) : code;
}
