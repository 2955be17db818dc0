import { authenticateDeviceOwner } from '@/platform/device-owner/authenticateDeviceOwner';
import { t } from '@/ui/i18n/t';
import { recoverLegacyWalletSecret } from '@/wallet/vault/legacyPassword';

/**
 * Opens a wallet of the older security version without its password. Any link can lead here, so
 * the device's owner must agree first; a phone without a screen lock keeps the way out.
 */
export async function recoverLegacySecret(walletId: string): Promise<string> {
  const { kind } = await authenticateDeviceOwner({
    promptMessage: t('wallet.recoverSecretPrompt'),
    cancelLabel: t('common.cancel'),
    fallbackLabel: t('wallet.appLockUseDevicePasscode'),
  });
  if (kind === 'cancelled') throw new Error('DEVICE_OWNER_CHECK_CANCELLED');
  return recoverLegacyWalletSecret(walletId);
}
