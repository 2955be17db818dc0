/*
 * Draws the sheet that confirms a new derived account, previewing its name and derivation path. It
 * keeps no state: opening, checking and adding belong to the `sheet` object, and the credential
 * goes straight to `sheet.confirm`.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { CredentialSheet } from '@/wallet/sheets/CredentialSheet';
import { buildEvmDerivationPath } from '@/wallet/vault/derivationIndex';
import type { AddAccountSheet } from './useAddAccountSheet';

/** Shows the account that is about to be derived, and takes what the wallet asks for. */
export function AddAccountActionSheet({ sheet }: { sheet: AddAccountSheet }) {
  // The defaults cover the time before any request, when the sheet counts as checking and can't be
  // confirmed. The index starts at zero but the name at one: index 1 is shown as number 2, while
  // the path is built from 1.
  const { derivationIndex = 0, mode = 'checking' } = sheet.request ?? {};
  const t = useT();
  return (
    <CredentialSheet
      isOpen={sheet.isOpen}
      onClose={sheet.close}
      title={t('wallet.addAccount')}
      description={t('wallet.addDerivedAccountDescription')}
      confirmText={t('common.add')}
      isSubmitting={sheet.isAdding}
      canConfirm={mode !== 'checking'}
      onConfirm={(credential) => void sheet.confirm(credential)}
      captureTag="add-account-password-sheet"
      hint={mode === 'credential' ? undefined : t('wallet.addAccountBiometricsHint')}
    >
      <Box className="gap-[4px] rounded-[12px] border border-brand-safety-card-border bg-brand-safety-card-surface px-[14px] py-[12px]">
        <Text className="text-[15px] font-semibold text-fg-primary">
          {t('wallet.derivedAccountName', { number: derivationIndex + 1 })}
        </Text>
        <Text className="font-mono text-[12px] text-fg-secondary">
          {buildEvmDerivationPath(derivationIndex)}
        </Text>
      </Box>
    </CredentialSheet>
  );
}
