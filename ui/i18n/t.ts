import { useTranslation } from 'react-i18next';
import { i18n } from './i18n';
import type { MessageKey } from './messageKeys';

export type MessageValues = Readonly<Record<string, string | number>>;

export type Translate = (key: MessageKey, values?: MessageValues) => string;

/** For code outside components. A component takes `useT`, which follows a change of language. */
export const t: Translate = (key, values) => i18n.t(key, values);

/** The language that the texts are in now. */
export function useLanguage(): string {
  return useTranslation().i18n.language;
}

export function useT(): Translate {
  const { t: translate } = useTranslation();
  return translate;
}

/** Whether there is a text for what a service says by a code of its own. */
export function hasMessage(key: string): key is MessageKey {
  return i18n.exists(key);
}
