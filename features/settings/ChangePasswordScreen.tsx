/*
 * Sets or changes a wallet's passcode, one step at a time. ChangePasswordScreen settles which
 * wallet is meant, whether it can have a passcode here and which mode applies; PasscodeFlow then
 * draws the current step. The step, the entries and the outcome live in useChangePasscode, so the
 * views only show them and pass on typing and presses.
 */
import '@/ui/i18n/messages/passcode';
import { Stack } from 'expo-router';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { useT } from '@/ui/i18n/t';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { HeaderBackButton } from '@/ui/rows/HeaderBackButton';
import { isConfirmationWrong } from '@/ui/secure/passcodeRules';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { Text } from '@/ui/text/Text';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { canLeaveStep, type PasscodeMode, STEP_TEXTS, STEPS } from './passcode/passcodeSteps';
import { useChangePasscode } from './passcode/useChangePasscode';
import { SecurePasscodeEntryShell } from './SecurePasscodeEntryShell';
import { useWalletSecurityStatus } from './useWalletSecurityStatus';

/** Gives a wallet its passcode, or a new one. */
export function ChangePasswordScreen() {
  const t = useT();
  const { selectedWalletId } = useWalletSession();
  // An empty route text falls back to the selected wallet as well, which ?? would not do.
  const walletId = useRouteText('walletId') || selectedWalletId;
  const { status, hasPin, isLoading } = useWalletSecurityStatus(walletId);
  // Stands before the early return because hooks must run in the same order on each render.
  usePreventSensitiveScreenCapture(true, 'change-password-screen');

  // While the status loads, the flow is shown, so the notice does not flash up for a wallet that
  // turns out to be 'v2'.
  if (!isLoading && status !== 'v2') {
    return (
      <SecondPageShell title={t('wallet.changePasscode')}>
        <Text className="text-fg-secondary">{t('wallet.changePasscodeNotAvailable')}</Text>
      </SecondPageShell>
    );
  }
  // Only a 'v2' wallet without a PIN gets 'set'; a status not yet known gives 'change'.
  return <PasscodeFlow walletId={walletId} mode={status === 'v2' && !hasPin ? 'set' : 'change'} />;
}

/**
 * The step is the key of the entry shell, so each step mounts a new one and nothing held inside
 * the shell carries over to the next. The entries survive, since the flow holds them.
 */
function PasscodeFlow({ walletId, mode }: { walletId: string | undefined; mode: PasscodeMode }) {
  const t = useT();
  const flow = useChangePasscode(walletId, mode);
  const { step, entries, isSubmitting, errorKey, successKey } = flow;
  const isLast = step === 'confirm';
  // Empty parts are dropped before joining, so no error and no hint give '', which keeps the error
  // dialog shut.
  const error = [errorKey && t(errorKey), flow.pinHint].filter(Boolean).join('\n');
  const { title, hint } = STEP_TEXTS[step];
  // indexOf counts from zero: index 1 is shown as step 2.
  const current = STEPS[mode].indexOf(step) + 1;
  const total = STEPS[mode].length;
  return (
    <>
      <Stack.Screen
        options={{
          title: t(mode === 'set' ? 'wallet.setPasscode' : 'wallet.changePasscode'),
          // Back goes through the flow, which knows the step, and not straight to the router.
          headerLeft: () => <HeaderBackButton onPress={flow.goBack} />,
        }}
      />
      <SecurePasscodeEntryShell
        key={step}
        appearance="focused"
        progressText={t('wallet.passcodeStepProgress', { current, total })}
        progressCurrent={current}
        progressTotal={total}
        title={t(title)}
        hint={t(mode === 'set' && step === 'new' ? 'wallet.setPasscodeBiometricHint' : hint)}
        value={entries[step]}
        onChange={flow.type}
        errorText={
          isLast && isConfirmationWrong(entries.new, entries.confirm)
            ? t('wallet.passcodeMismatch')
            : undefined
        }
        footerNote={t('wallet.setupAppPasscodeHelper')}
        primaryLabel={t(primaryLabel(isLast, isSubmitting))}
        onPrimary={flow.goOn}
        primaryDisabled={isSubmitting || !canLeaveStep(step, entries)}
        primaryLoading={isLast && isSubmitting}
      />
      <MessageModal
        title={t('common.error')}
        message={error}
        isOpen={error !== ''}
        onClose={flow.closeError}
      />
      <MessageModal
        title={t('common.success')}
        message={successKey ? t(successKey) : ''}
        isOpen={successKey !== undefined}
        onClose={flow.closeSuccess}
      />
    </>
  );
}

/**
 * Returns a translation key, not a text. The submitting label is kept for the last step, like the
 * loading state of the button.
 */
function primaryLabel(isLast: boolean, isSubmitting: boolean) {
  if (!isLast) return 'common.next';
  return isSubmitting ? 'common.submitting' : 'common.done';
}
