import type { MessageKey } from '@/ui/i18n/messageKeys';
import { hasMessage, useT } from '@/ui/i18n/t';

/** What a code of the service is called; `family` begins its key. It may send some that this app doesn't know. */
export function useCodeText(): (family: string, code: string, fallback: MessageKey) => string {
  const t = useT();
  return (family, code, fallback) => {
    const key = `${family}${code}`;
    return t(hasMessage(key) ? key : fallback);
  };
}
