import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useBrowserStore } from '@/wallet/signing/useBrowserStore';

/** Signs out of the activity pages, and says so. */
export function useClearBrowserCache(): () => void {
  const t = useT();
  const clearBrowserCache = useBrowserStore((state) => state.clearBrowserCache);
  return () => {
    clearBrowserCache();
    showToast({ message: t('config.browserCacheCleared'), action: 'info' });
  };
}
