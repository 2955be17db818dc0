import { clipboard } from '@/platform/clipboard/clipboard';
import type { MessageKey } from '../i18n/messageKeys';
import { t } from '../i18n/t';
import { showToast } from './toasts';

/** Says so when a text was copied; when it was not, nothing. Not for secrets: those are cleared. */
export async function copyText(text: string, confirmation: MessageKey = 'common.copied') {
  try {
    await clipboard.write(text);
  } catch {
    return;
  }
  showToast({ message: t(confirmation), duration: 2000 });
}
