/*
 * Sets up the shared ImportInputScreen for a recovery phrase, passing the HD wallet type and
 * message keys that are still untranslated, and keeps no state itself.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/walletSheets';
import { WalletType } from '@/config/network';
import { ImportInputScreen } from './import/ImportInputScreen';

export function ImportMnemonicScreen() {
  return (
    <ImportInputScreen
      mode={WalletType.HD}
      title="wallet.importMnemonicPageTitle"
      hint="wallet.importMnemonicPageHint"
      placeholder="wallet.importMnemonicPlaceholder"
      submitText="wallet.importVerifyAndImport"
      safetyBody="wallet.importSafetyMnemonicBody"
    />
  );
}
