import { captureError } from '@/api/log/captureError';
import { type AppLanguage, getSystemLanguage, isAppLanguage } from '@/config/preferences';
import { keyValue } from '@/platform/key-value/keyValue';

/** The language has a record of its own, which wins over the copy among the other preferences. */
const LANGUAGE_KEY = 'kembry_language_preference_v1';

export function readLanguagePreference(): AppLanguage {
  try {
    const stored = keyValue.get(LANGUAGE_KEY);
    if (isAppLanguage(stored)) return stored;
  } catch (error) {
    captureError(error, { operation: 'kembry_language_preference' });
  }
  return getSystemLanguage();
}

export function persistKembryLanguage(language: AppLanguage | undefined): void {
  try {
    if (language) keyValue.set(LANGUAGE_KEY, language);
    else keyValue.remove(LANGUAGE_KEY);
  } catch (error) {
    captureError(error, { operation: 'kembry_language_preference' });
  }
}
