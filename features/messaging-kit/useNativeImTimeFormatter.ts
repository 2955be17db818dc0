import '@/ui/i18n/messages/messageRules';
import { useMemo } from 'react';
import { createNativeImTimeFormatter, type NativeImTimeFormatter } from '@/im/model/timeFormatter';
import { useLanguage, useT } from '@/ui/i18n/t';

/** Times as messaging writes them, in the language of the app. */
export function useNativeImTimeFormatter(): NativeImTimeFormatter {
  const language = useLanguage();
  const yesterday = useT()('social.messageTimeYesterday');
  return useMemo(() => createNativeImTimeFormatter(language, yesterday), [language, yesterday]);
}
