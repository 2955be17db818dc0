/*
 * Asks for a verified email address before the reservation goes on. If the controller has an
 * identity, its address is shown with a button to continue; if not, a form takes the address and
 * the code sent to it. The form's values and rules come from useEmailVerification, and its one
 * result object is shared by the fields, the send control and the save button. The hook receives
 * onContinue too, so the flow can move on from either view.
 */
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardErrors';
import MailCheck from 'lucide-react-native/icons/mail-check';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { UCardController } from '../controller/ucardController';
import { UCardField } from '../kit/UCardField';
import { UCardGroup } from '../kit/UCardGroup';
import { ucardStyles } from '../kit/ucardStyles';
import { ucardErrorKey } from '../records/failures';
import { useEmailVerification } from './useEmailVerification';

interface UCardRegistrationProps {
  controller: UCardController;
  onContinue: () => void;
}

/** A card needs a holder with a verified email address. */
export function UCardRegistration({ controller, onContinue }: UCardRegistrationProps) {
  const { identity, busy } = controller;
  // Runs even when an identity exists, since a hook cannot be called in a branch only. Because it
  // sits above both views, what it holds is not lost when the view changes.
  const form = useEmailVerification(controller, onContinue);
  // The controller's identity alone picks the view, not the state of the form.
  return identity ? (
    <VerifiedIdentity email={identity.email} onContinue={onContinue} />
  ) : (
    <VerificationForm form={form} busy={busy} />
  );
}

function VerifiedIdentity({ email, onContinue }: { email: string; onContinue: () => void }) {
  const t = useT();
  // The address is shown as text and cannot be edited here, so the only way on is with this
  // identity.
  return (
    <Box className="gap-[20px]">
      <UCardGroup>
        <Box className={ucardStyles.row}>
          <Icon as={MailCheck} size="xl" className="text-brand-accent" />
          <Box className="min-w-0 flex-1 gap-[4px]">
            <Text className={ucardStyles.label}>{t('ucard.design.verifiedEmail')}</Text>
            <Text className="text-[16px] font-semibold text-fg-primary">{email}</Text>
          </Box>
        </Box>
      </UCardGroup>
      <GradientButton text={t('ucard.continue')} onPress={onContinue} />
    </Box>
  );
}

/**
 * Is derived from the hook, so a change to its result reaches these components without a second
 * declaration.
 */
type EmailVerification = ReturnType<typeof useEmailVerification>;

function VerificationForm({ form, busy }: { form: EmailVerification; busy: boolean }) {
  const t = useT();
  // Both fields are locked while a code is being sent or the controller is busy, so the address
  // cannot be edited in the middle of a request.
  const isLocked = busy || form.sending === 'sending';
  // The number pad only selects a keyboard and does not filter pasted text; whether saving is
  // possible is decided by form.canSave. The 'sent' note and an error are tested separately and
  // can appear together. The note is a polite live region, which waits for a screen reader to
  // finish, while the error is an alert.
  return (
    <Box className="gap-[20px]">
      <UCardField
        label={t('ucard.fields.email')}
        value={form.email}
        onChangeText={form.changeEmail}
        placeholder="name@example.com"
        keyboardType="email-address"
        disabled={isLocked}
      />
      <UCardField
        label={t('ucard.fields.emailCode')}
        value={form.emailCode}
        onChangeText={form.changeCode}
        keyboardType="number-pad"
        maxLength={6}
        disabled={isLocked}
        labelAction={<SendControl form={form} />}
      />
      <Box className="gap-[6px]">
        {form.sending === 'sent' ? (
          <Text accessibilityLiveRegion="polite" className={ucardStyles.body}>
            {t('ucard.emailSent')}
          </Text>
        ) : null}
        {form.error ? (
          <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
            {t(`ucard.errors.${ucardErrorKey(form.error)}`)}
          </Text>
        ) : null}
        <Text className={ucardStyles.footnote}>{t('ucard.identityImmutable')}</Text>
      </Box>
      <GradientButton
        text={t('ucard.saveIdentity')}
        disabled={!form.canSave}
        isLoading={busy}
        onPress={form.save}
      />
    </Box>
  );
}

function SendControl({ form }: { form: EmailVerification }) {
  const t = useT();
  // canSend decides whether a press works and which colour the text has, while secondsToWait
  // changes only the words. With 30 the text counts 30 seconds to the next try; with 0 it offers
  // to send a code.
  const { canSend, secondsToWait } = form;
  // During sending a spinner replaces the text, and the minimum height keeps the touch area at 44
  // or more in both cases.
  return (
    <Pressable
      disabled={!canSend}
      accessibilityState={{ disabled: !canSend }}
      onPress={() => void form.sendCode()}
      className="min-h-[44px] justify-center px-[4px] active:opacity-70"
    >
      {form.sending === 'sending' ? (
        <Spinner size="small" />
      ) : (
        <Text
          className={
            canSend
              ? 'text-[14px] font-semibold text-brand-accent'
              : 'text-[14px] font-semibold text-fg-muted'
          }
        >
          {secondsToWait
            ? t('ucard.retrySeconds', { seconds: secondsToWait })
            : t('ucard.preview.sendCode')}
        </Text>
      )}
    </Pressable>
  );
}
