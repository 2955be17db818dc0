/*
 * Shows a sheet that keeps what is typed in local state and hands it to `onConfirm`. The field's
 * submit and the confirm button share one handler and one blocking test. With a `hint` the field
 * gives way to a text, and confirming then needs no input.
 */
import '@/ui/i18n/messages/walletSession';
import { type ReactNode, useState } from 'react';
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

interface CredentialSheetProps {
  isOpen: boolean;
  onClose: () => void;
  title: string;
  description: string;
  confirmText: string;
  /**
   * Disables the field and both footer buttons. The header and the shell still get `onClose`, so
   * the caller must cope with a close during a submission.
   */
  isSubmitting: boolean;
  onConfirm: (credential: string) => void;
  /** Names this sheet to the screen-capture guard. */
  captureTag: string;
  /** Stands in place of the field where the owner is recognised in another way. */
  hint?: string;
  /** False while the caller can't go on yet. */
  canConfirm?: boolean;
  /**
   * Drawn between the description and the credential field.
   */
  children?: ReactNode;
}

/** Asks for the passcode or password behind which an account is made. */
export function CredentialSheet(props: CredentialSheetProps) {
  const { isOpen, onClose, isSubmitting, hint, canConfirm = true } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  const [credential, setCredential] = useState('');
  // Follows `isOpen` rather than mounting, since the sheet may stay mounted while closed.
  usePreventSensitiveScreenCapture(isOpen, props.captureTag);
  // Setting state during render makes React render this component again at once, so a typed secret
  // doesn't outlast the open sheet. Testing `credential` ends the repetition: after the reset it
  // is empty and the condition is false.
  if (!isOpen && credential) setCredential('');

  // The comparison with undefined matches the one that chooses field or text below, so an empty
  // credential blocks only where there is a field to fill. With no hint and '1234' typed, while
  // idle and allowed to confirm, this is false.
  const isBlocked = isSubmitting || !canConfirm || (hint === undefined && !credential);
  // Submitting from the keyboard doesn't pass through the disabled button, so the block is tested
  // here too.
  const confirm = () => {
    if (!isBlocked) props.onConfirm(credential);
  };
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onClose}
      contentStyle={{ paddingBottom: getSheetFooterPaddingBottom(insets.bottom) }}
    >
      <SheetHeader title={props.title} onClose={onClose} noBorder />
      <Box className="gap-[16px] px-[18px] pt-[4px]">
        <Text className="text-sm text-fg-secondary">{props.description}</Text>
        {props.children}
        {hint === undefined ? (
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
        ) : (
          <Text className="text-[13px] text-fg-secondary">{hint}</Text>
        )}
        <Box className="flex-row gap-[12px] pt-[4px]">
          <AppButton
            className="w-auto flex-1"
            variant="outline"
            text={t('common.cancel')}
            disabled={isSubmitting}
            onPress={onClose}
          />
          <AppButton
            className="w-auto flex-1"
            text={props.confirmText}
            disabled={isBlocked}
            onPress={confirm}
          />
        </Box>
      </Box>
    </SheetShell>
  );
}
