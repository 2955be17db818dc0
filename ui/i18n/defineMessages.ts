import type { AppLanguage } from '@/config/preferences';
import { addMessages } from './i18n';

/** One text in every language: a missing language does not compile. */
export type Message = Readonly<Record<AppLanguage, string>>;

/**
 * A table of texts, ready for `t` as soon as its module is loaded.
 * Keys are written in full ("wallet.notBackedUp"), so that a search for one finds its text.
 */
export function defineMessages<Key extends string>(messages: Record<Key, Message>) {
  addMessages(messages);
  return messages;
}
