/*
 * Opens an address in the in-app browser; a failure becomes an error toast and does not reach the
 * caller.
 */
import { openInAppBrowser } from '@/platform/open-address/openInAppBrowser';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';

export async function openWebPage(url: string): Promise<void> {
  try {
    await openInAppBrowser(url);
  } catch {
    showToast({ message: t('common.cannotOpenDesc'), action: 'error' });
  }
}
