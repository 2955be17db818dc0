/*
 * Chooses the text by the message of the thrown Error, so these strings must match what the wallet
 * code throws. Anything that isn't an Error falls through to the general text for the action.
 */
import type { Translate } from '@/ui/i18n/t';

/** What the user reads when a wallet could not be made. */
export function resolveWalletErrorMessage(
  error: unknown,
  action: 'create' | 'import',
  t: Translate,
): string {
  const code = error instanceof Error ? error.message : '';
  if (code === 'WALLET_ALREADY_EXISTS') return t('wallet.errorAlreadyExists');
  if (code === 'PI_MNEMONIC_INVALID') return t('wallet.errorPiMnemonic');
  if (code.startsWith('Unsupported')) return t('wallet.unsupportedImportNetwork');
  return t(action === 'create' ? 'wallet.errorCreateGeneric' : 'wallet.errorImportGeneric');
}
