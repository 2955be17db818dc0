/*
 * Asks for a passcode in two steps on one screen and then creates the wallet with it. Both entries
 * and the current step live here, while the choices made earlier come from the creation store.
 * `goOn` leads from the first step to the second and from there to `submitWithPin`; during the
 * submission the input is locked and an overlay describes what is being created. A failure comes
 * back as `errorMessage` and opens a dialog over the same step.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/passcode';
import '@/ui/i18n/messages/walletManagement';
import { Stack } from 'expo-router';
import { useState } from 'react';
import { SecurePasscodeEntryShell } from '@/features/settings/SecurePasscodeEntryShell';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { useT } from '@/ui/i18n/t';
import { isConfirmationWrong, PASSCODE_MIN_LENGTH } from '@/ui/secure/passcodeRules';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { CreationOverlay } from './create/CreationOverlay';
import { useWalletCreationSubmit } from './create/useWalletCreationSubmit';
import { describeCreation } from './create/walletRequest';
import { useWalletOnboardingCreationStore } from './creationStore';
import { useImportFlowPage } from './flow/useImportFlowPage';
import { useLeaveWithoutChoices } from './flow/useLeaveWithoutChoices';

/** The last step to a wallet: its passcode, typed twice. */
export function ConfigPasswordScreen() {
  const t = useT();
  usePreventSensitiveScreenCapture(true, 'config-password-screen');
  useImportFlowPage();
  useLeaveWithoutChoices();
  const choices = useWalletOnboardingCreationStore();
  const { isSubmitting, errorMessage, closeError, submitWithPin } = useWalletCreationSubmit();
  const [passcode, setPasscode] = useState('');
  const [confirmation, setConfirmation] = useState('');
  // False for the first entry, true for the repeat; nothing here sets it back.
  const [isConfirming, setIsConfirming] = useState(false);

  const isLongEnough = passcode.length >= PASSCODE_MIN_LENGTH;
  // In the first step the length alone counts. In the second both entries must also be equal, so
  // with `482915` typed first, `48291` keeps the button disabled. A running submission blocks
  // either step.
  const canGoOn = isLongEnough && (!isConfirming || confirmation === passcode) && !isSubmitting;
  // Checks the condition itself, so it doesn't rely on the button being disabled. The passcode
  // that is sent equals the confirmation at this point.
  const goOn = () => {
    if (!canGoOn) return;
    if (isConfirming) void submitWithPin(passcode);
    else setIsConfirming(true);
  };
  // The changing `key` mounts a new shell for the second step, so nothing that the shell holds
  // carries over; the entries survive because they are kept here. In the footer, an empty hint is
  // filtered out so that it doesn't leave a blank line.
  return (
    <>
      <Stack.Screen options={{ title: t('common.configPassword') }} />
      <SecurePasscodeEntryShell
        key={isConfirming ? 'confirm' : 'password'}
        progressText={t('wallet.passcodeStepProgress', {
          current: isConfirming ? 2 : 1,
          total: 2,
        })}
        title={t(
          isConfirming ? 'wallet.setupConfirmAppPasscodeLabel' : 'wallet.setupAppPasscodeLabel',
        )}
        hint={t(
          isConfirming
            ? 'wallet.setupConfirmAppPasscodePlaceholder'
            : 'wallet.setupAppPasscodePlaceholder',
        )}
        value={isConfirming ? confirmation : passcode}
        onChange={isConfirming ? setConfirmation : setPasscode}
        errorText={
          isConfirming && isConfirmationWrong(passcode, confirmation)
            ? t('wallet.passcodeMismatch')
            : undefined
        }
        primaryLabel={t(
          isSubmitting ? 'wallet.generating' : isConfirming ? 'common.done' : 'common.next',
        )}
        onPrimary={goOn}
        primaryDisabled={!canGoOn}
        primaryLoading={isSubmitting}
        inputDisabled={isSubmitting}
        footerNote={[
          t('wallet.setupAppPasscodeHelper'),
          choices.biometricsApproved ? t('wallet.setupBiometricsApprovedHint') : '',
        ]
          .filter(Boolean)
          .join('\n')}
        overlay={isSubmitting ? <CreationOverlay creation={describeCreation(choices)} /> : null}
      />
      <MessageModal
        title={t('wallet.createFailed')}
        message={errorMessage}
        isOpen={errorMessage !== ''}
        onClose={closeError}
      />
    </>
  );
}
