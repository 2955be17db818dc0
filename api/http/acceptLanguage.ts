import { getSystemLanguage } from '@/config/preferences';
import { useAppStore } from '@/wallet/store/appStore';

/** The servers behind these clients write simplified Chinese and English only. */
export function resolveAcceptLanguageHeader(): 'zh-Hans' | 'en-US' {
  const language = useAppStore.getState().language ?? getSystemLanguage();
  return language.startsWith('zh') ? 'zh-Hans' : 'en-US';
}
