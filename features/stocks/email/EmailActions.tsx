/*
 * Chooses the buttons under the email form from its stage, its running work and its pending
 * action. One main button comes first, followed by quieter ones for resending, changing the
 * address, recovery and skipping. The form does the sending and verifying, while the host supplies
 * the ways out. Both the main and the resend button take their label from the same hook, so they
 * count down alike.
 */
import '@/ui/i18n/messages/pelvastraEmail';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import type { EmailVerification, EmailVerificationProps } from './useEmailVerification';

interface EmailActionsProps {
  form: EmailVerification;
  host: Pick<EmailVerificationProps, 'scope' | 'onReload' | 'onRecover' | 'onSkip'>;
}

export function EmailActions({ form, host }: EmailActionsProps) {
  const t = useT();
  // busy names the running step, not just that there is one: "send" spins the resend button, while
  // "verify" only disables it.
  const { stage, busy, pendingAction } = form;
  const { onRecover, onSkip } = host;
  const sendLabel = useSendLabel(form);
  return (
    <Box className="gap-[10px]">
      <MainAction form={form} host={host} />
      {stage === 'code' && !pendingAction ? (
        <Box className="flex-row flex-wrap justify-center gap-x-[12px]">
          <AppButton
            variant="ghost"
            size="sm"
            className="w-auto"
            text={sendLabel}
            loading={busy === 'send'}
            disabled={!form.canSend || busy !== null}
            onPress={form.send}
          />
          <AppButton
            variant="ghost"
            size="sm"
            className="w-auto"
            text={t('pelvastra.changeEmail')}
            disabled={busy !== null}
            onPress={form.changeEmail}
          />
        </Box>
      ) : null}
      {stage === 'address' && onRecover ? (
        <AppButton variant="ghost" text={t('social.emailRecoveryEntry')} onPress={onRecover} />
      ) : null}
      {onSkip && pendingAction !== 'blocked' ? (
        <AppButton
          variant="ghost"
          text={t('pelvastra.emailSkip')}
          disabled={busy !== null}
          onPress={onSkip}
        />
      ) : null}
    </Box>
  );
}

/** What helps now; nothing does once the account is blocked. */
function MainAction({ form, host }: EmailActionsProps) {
  // A pending action goes before the stage. With "edit" at the code stage, the button changes the
  // email instead of verifying, because verifying again wouldn't help.
  const t = useT();
  const { stage, busy, pendingAction } = form;
  const sendLabel = useSendLabel(form);
  const isBusy = busy !== null;
  switch (pendingAction) {
    case 'blocked':
      return null;
    case 'reload':
    // Reload and reopen differ only in their label; both call the host's onReload.
    case 'reopen':
      return (
        <GradientButton
          text={
            pendingAction === 'reload' ? t('pelvastra.emailReload') : t('pelvastra.emailReopen')
          }
          disabled={isBusy}
          onPress={host.onReload}
        />
      );
    case 'edit':
      return (
        <GradientButton
          text={t('pelvastra.changeEmail')}
          disabled={isBusy}
          onPress={form.changeEmail}
        />
      );
  }
  // Reached when pendingAction is none of the cases above, null included. From here the stage
  // alone decides between sending and verifying.
  if (stage === 'address') {
    return (
      <GradientButton
        text={sendLabel}
        isLoading={busy === 'send'}
        disabled={isBusy || !form.canSend}
        onPress={form.send}
      />
    );
  }
  return (
    <GradientButton
      text={host.scope.walletEmail ? t('pelvastra.verifyEmail') : t('pelvastra.verifyContinue')}
      isLoading={busy === 'verify'}
      disabled={isBusy || !form.canVerify}
      onPress={form.verify}
    />
  );
}

function useSendLabel({ countdown, stage }: EmailVerification): string {
  const t = useT();
  // The countdown wins over the stage, so it also shows after the user has gone back to the
  // address. With 30 the label tells of 30 seconds; at 0 it becomes "resend" at the code stage and
  // "send" at the address stage.
  if (countdown) return t('pelvastra.resendCountdown', { seconds: countdown });
  return stage === 'code' ? t('pelvastra.resendCode') : t('pelvastra.sendCode');
}
