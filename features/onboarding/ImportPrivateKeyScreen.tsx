/*
 * Sets up the shared ImportInputScreen for a private key, passing its wallet type and message keys
 * that are still untranslated, and keeps no state itself.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/walletSheets';
import { WalletType } from '@/config/network';
import { ImportInputScreen } from './import/ImportInputScreen';

export function ImportPrivateKeyScreen() {
  return (
    <ImportInputScreen
      mode={WalletType.PRIVATE_KEY}
      title="wallet.importPrivateKeyPageTitle"
      hint="wallet.importPrivateKeyPageHint"
      placeholder="wallet.importPrivateKeyPlaceholder"
      submitText="wallet.importSubmit"
      safetyBody="wallet.importSafetyPrivateKeyBody"
    />
  );
}
