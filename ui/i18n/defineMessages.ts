import { addMessages, type Message } from './i18n';

/**
 * A table of texts, ready for `t` as soon as its module is loaded.
 * Keys are written in full ("wallet.notBackedUp"), so that a search for one finds its text.
 */
export function defineMessages<Key extends string>(messages: Record<Key, Message>) {
  addMessages(messages);
  return messages;
}
