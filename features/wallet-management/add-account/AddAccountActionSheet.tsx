import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SecurePasscodeInput } from '@/ui/secure/SecurePasscodeInput';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { getSheetFooterPaddingBottom } from '@/ui/sheet/bottomInsets';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { buildEvmDerivationPath } from '@/wallet/vault/derivationIndex';
import type { AddAccountSheet } from './useAddAccountSheet';

/** Shows the account that is about to be derived, and takes what the wallet asks for. */
export function AddAccountActionSheet({ sheet }: { sheet: AddAccountSheet }) {
  const { isOpen, close, isAdding } = sheet;
  const { derivationIndex = 0, mode = 'checking' } = sheet.request ?? {};
  const t = useT();
  const insets = useSafeAreaInsets();
  const [credential, setCredential] = useState('');
  usePreventSensitiveScreenCapture(isOpen, 'add-account-password-sheet');
  if (!isOpen && credential) setCredential('');

  const asksCredential = mode === 'credential';
  const isBlocked = isAdding || mode === 'checking' || (asksCredential && !credential);
  const confirm = () => {
    if (!isBlocked) void sheet.confirm(credential);
  };
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={close}
      contentStyle={{ paddingBottom: getSheetFooterPaddingBottom(insets.bottom) }}
    >
      <SheetHeader title={t('wallet.addAccount')} onClose={close} noBorder />
      <Box className="gap-[16px] px-[18px] pt-[4px]">
        <Text className="text-sm text-fg-secondary">
          {t('wallet.addDerivedAccountDescription')}
        </Text>
        <Box className="gap-[4px] rounded-[12px] border border-brand-safety-card-border bg-brand-safety-card-surface px-[14px] py-[12px]">
          <Text className="text-[15px] font-semibold text-fg-primary">
            {t('wallet.derivedAccountName', { number: derivationIndex + 1 })}
          </Text>
          <Text className="font-mono text-[12px] text-fg-secondary">
            {buildEvmDerivationPath(derivationIndex)}
          </Text>
        </Box>
        {asksCredential ? (
          <Box className="gap-[8px]">
            <Text className="text-[13px] font-medium text-fg-primary">
              {t('wallet.deriveAccountCredentialLabel')}
            </Text>
            <SecurePasscodeInput
              value={credential}
              onChange={setCredential}
              autoFocus={isOpen}
              disabled={isAdding}
              accessibilityLabel={t('wallet.deriveAccountCredentialLabel')}
              placeholder={t('wallet.deriveAccountCredentialPlaceholder')}
              onSubmit={confirm}
            />
          </Box>
        ) : (
          <Text className="text-[13px] text-fg-secondary">
            {t('wallet.addAccountBiometricsHint')}
          </Text>
        )}
        <Box className="flex-row gap-[12px] pt-[4px]">
          <AppButton
            className="w-auto flex-1"
            variant="outline"
            text={t('common.cancel')}
            disabled={isAdding}
            onPress={close}
          />
          <AppButton
            className="w-auto flex-1"
            text={t('common.add')}
            disabled={isBlocked}
            onPress={confirm}
          />
        </Box>
      </Box>
    </SheetShell>
  );
}
