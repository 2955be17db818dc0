/*
 * Shows the form for recovery by email: an address, a button that sends a code, the code, and a
 * button that verifies it. All state and both requests belong to the recovery object, so this form
 * only displays it and passes input back. Its busy value, null when idle, locks both fields during
 * either request but puts the loading mark only on the button concerned.
 */
import '@/ui/i18n/messages/messagingEmail';
import '@/ui/i18n/messages/messagingEmailErrors';
import type { TextInputProps } from 'react-native';
import type { useNativeImEmailIdentity } from '@/im/session/identity/useNativeImEmailIdentity';
import { AppButton } from '@/ui/buttons/AppButton';
import { FieldWarning } from '@/ui/cards/FieldWarning';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';

/**
 * Derived from the hook, so a change to its result reaches the components that use this type.
 */
export type EmailRecovery = ReturnType<typeof useNativeImEmailIdentity>;

/** The address, and the code that was sent there. */
export function RecoveryForm({ recovery }: { recovery: EmailRecovery }) {
  const t = useT();
  const { safetyAccent, warningText } = useBrandTokens();
  // Whether a button can be pressed is decided by canSend and canVerify in the hook, not worked
  // out here from the two fields.
  const { email, code, busy, feedback } = recovery;
  return (
    <>
      <Field
        label={t('social.emailAddress')}
        isDisabled={busy !== null}
        value={email}
        onChangeText={recovery.setEmail}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        textContentType="emailAddress"
        maxLength={254}
      />
      <AppButton
        variant="outline"
        text={useSendLabel(recovery)}
        loading={busy === 'send'}
        disabled={!recovery.canSend}
        onPress={() => void recovery.send()}
      />
      <Field
        label={t('social.emailCode')}
        isDisabled={busy !== null}
        value={code}
        onChangeText={recovery.setCode}
        keyboardType="number-pad"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        maxLength={6}
      />
      {recovery.expired ? <FieldWarning>{t('social.emailCodeExpired')}</FieldWarning> : null}
      {feedback ? (
        <Text
          size="sm"
          accessibilityLiveRegion="polite"
          style={{ color: feedback.success ? safetyAccent : warningText }}
        >
          {t(feedback.key)}
        </Text>
      ) : null}
      <AppButton
        text={t(busy === 'verify' ? 'social.emailVerifying' : 'social.emailRecover')}
        loading={busy === 'verify'}
        disabled={!recovery.canVerify}
        onPress={() => void recovery.verify()}
      />
    </>
  );
}

/**
 * Takes the native text input props as well, so settings such as the keyboard type or length limit
 * pass straight through.
 */
interface FieldProps extends TextInputProps {
  label: string;
  isDisabled: boolean;
}

/**
 * The label is also the placeholder and the accessibility label. Both come before the spread, so a
 * caller can override them.
 */
function Field({ label, isDisabled, ...field }: FieldProps) {
  return (
    <Box className="gap-[6px]">
      <Text size="sm" className="text-fg-secondary">
        {label}
      </Text>
      <Input isDisabled={isDisabled}>
        <InputField accessibilityLabel={label} placeholder={label} {...field} />
      </Input>
    </Box>
  );
}

/**
 * A hook because it calls useT, so it must be called on each render of the form. Sending takes
 * precedence over the countdown: with cooldown 42 and no send running, the label counts 42
 * seconds, and at 0 it offers to send a code.
 */
function useSendLabel({ busy, cooldown }: EmailRecovery): string {
  const t = useT();
  if (busy === 'send') return t('social.emailSending');
  return cooldown > 0
    ? t('social.emailResendCountdown', { seconds: cooldown })
    : t('social.emailSendCode');
}
