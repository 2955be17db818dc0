import { useLanguage } from '@/ui/i18n/t';

export type ContentLocale = 'en' | 'zh-Hans';

/** The language to ask the Ticket service's own texts in; null where it has none. */
export function useContentLocale(): ContentLocale | null {
  const language = useLanguage();
  return language === 'en' || language === 'zh-Hans' ? language : null;
}
