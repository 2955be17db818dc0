/** The same screen under the address that the rest of the app opens. */
export { ShowMnemonicScreen as BackupWalletScreen } from './ShowMnemonicScreen';
