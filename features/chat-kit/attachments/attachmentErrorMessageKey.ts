import '@/ui/i18n/messages/chatErrors';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { hasMessage } from '@/ui/i18n/t';

const OWN_KEY = /^social\./;

/** Refusals of our own carry the key of what they say. */
export function attachmentErrorMessageKey(error: unknown, fallbackKey: MessageKey): MessageKey {
  const text = error instanceof Error ? error.message : '';
  return OWN_KEY.test(text) && hasMessage(text) ? text : fallbackKey;
}
