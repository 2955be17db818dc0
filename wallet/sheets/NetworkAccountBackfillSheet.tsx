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

interface NetworkAccountBackfillSheetProps {
  isOpen: boolean;
  onClose: () => void;
  isSubmitting: boolean;
  onConfirm: (credential: string) => void;
}

/** Asks for the passcode or password behind which a wallet's missing account is made. */
export function NetworkAccountBackfillSheet(props: NetworkAccountBackfillSheetProps) {
  const { isOpen, onClose, isSubmitting, onConfirm } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  const [credential, setCredential] = useState('');
  usePreventSensitiveScreenCapture(isOpen, 'network-account-backfill-password-sheet');
  if (!isOpen && credential) setCredential('');

  const isBlocked = isSubmitting || !credential;
  const confirm = () => {
    if (!isBlocked) onConfirm(credential);
  };
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onClose}
      contentStyle={{ paddingBottom: getSheetFooterPaddingBottom(insets.bottom) }}
    >
      <SheetHeader title={t('wallet.backfillNetworkAccountTitle')} onClose={onClose} noBorder />
      <Box className="gap-[16px] px-[18px] pt-[4px]">
        <Text className="text-sm text-fg-secondary">
          {t('wallet.backfillNetworkAccountDescription')}
        </Text>
        <Box className="gap-[8px]">
          <Text className="text-[13px] font-medium text-fg-primary">
            {t('wallet.deriveAccountCredentialLabel')}
          </Text>
          <SecurePasscodeInput
            value={credential}
            onChange={setCredential}
            autoFocus={isOpen}
            disabled={isSubmitting}
            accessibilityLabel={t('wallet.deriveAccountCredentialLabel')}
            placeholder={t('wallet.deriveAccountCredentialPlaceholder')}
            onSubmit={confirm}
          />
        </Box>
        <Box className="flex-row gap-[12px] pt-[4px]">
          <Box className="flex-1">
            <AppButton
              variant="outline"
              text={t('common.cancel')}
              disabled={isSubmitting}
              onPress={onClose}
            />
          </Box>
          <Box className="flex-1">
            <AppButton text={t('common.confirm')} disabled={isBlocked} onPress={confirm} />
          </Box>
        </Box>
      </Box>
    </SheetShell>
  );
}
