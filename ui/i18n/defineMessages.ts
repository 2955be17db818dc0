import type { AppLanguage } from '@/config/preferences';

/** One text in every language: a missing language does not compile. */
export type Message = Readonly<Record<AppLanguage, string>>;

/** Keys are written in full ("wallet.notBackedUp"), so that a search for one finds its text. */
export function defineMessages<Key extends string>(messages: Record<Key, Message>) {
  return messages;
}
