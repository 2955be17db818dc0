/*
 * Shows one line of text for the outcome of saving a QR card and, when the permission was refused,
 * a button to the app's settings. It keeps no state: the caller passes the hook's status, or
 * `failed`, which the hook itself doesn't know.
 */
import { captureError } from '@/api/log/captureError';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { QrSaveStatus } from '../useNativeImQrSave';

/** What became of the last save, and the way to the permission that it lacked. */
export function QrSaveState({ status }: { status: QrSaveStatus | 'failed' }) {
  const t = useT();
  const { safetyAccent } = useBrandTokens();
  const { secondary } = useTextTokens();
  if (status === 'idle') return null;
  // Caught here because the press handler drops the promise, and a rejection would go unhandled.
  const openSettings = () =>
    openAppSettings().catch((error) => captureError(error, { operation: 'native_im_qr_settings' }));
  // The text key is built from the status, `permission` giving `social.qrSave_permission`, so a
  // new status needs a message of that name.
  return (
    <>
      <Text
        size="sm"
        accessibilityLiveRegion="polite"
        className="mt-[10px] text-center"
        style={{ color: status === 'saved' ? safetyAccent : secondary }}
      >
        {t(status === 'failed' ? 'social.qrRenderFailed' : `social.qrSave_${status}`)}
      </Text>
      {status === 'permission' ? (
        <Pressable
          className="min-h-[44px] items-center justify-center active:opacity-70"
          onPress={() => void openSettings()}
        >
          <Text size="sm" className="font-semibold text-brand-accent">
            {t('common.settings')}
          </Text>
        </Pressable>
      ) : null}
    </>
  );
}
