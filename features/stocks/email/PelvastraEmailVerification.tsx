/*
 * Lays out the whole email step: icon, title, introduction, inputs, notice, disclosure and
 * buttons. The form state is created once at the top and passed down, so that the parts agree on
 * stage, lock and failure. The scope tells a wallet's email from the other kind, which changes the
 * help text and whether a disclosure is shown.
 */
import type { EmailVerificationProps } from './useEmailVerification';
import '@/ui/i18n/messages/pelvastraEmail';
import KeyRound from 'lucide-react-native/icons/key-round';
import Mail from 'lucide-react-native/icons/mail';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { EmailActions } from './EmailActions';
import { EmailInputs } from './EmailInputs';
import { type EmailVerification, useEmailVerification } from './useEmailVerification';

/**
 * Taps on buttons work while the keyboard is up, as the scroll view lets its children handle them.
 * The props go on to EmailActions as its host, so a callback left out here, such as onSkip, also
 * removes its button there.
 */
export function PelvastraEmailVerification(props: EmailVerificationProps) {
  const t = useT();
  const { scope } = props;
  // Call this hook here only. A second call in a child would make a separate form, whose stage and
  // input wouldn't follow this one.
  const form = useEmailVerification(props);
  const isAddress = form.stage === 'address';
  return (
    <KeyboardAwareScrollView
      bottomOffset={24}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ padding: 20, gap: 16 }}
    >
      <Icon as={isAddress ? Mail : KeyRound} size={32} className="text-brand-accent" />
      <Text
        accessibilityRole="header"
        className="text-[22px] font-semibold leading-[30px] text-fg-primary"
      >
        {isAddress ? t('pelvastra.emailTitle') : t('pelvastra.emailCodeTitle')}
      </Text>
      <Introduction form={form} isWalletEmail={scope.walletEmail === true} />
      <EmailInputs form={form} />
      <Notice form={form} />
      {scope.walletEmail ? null : (
        <Text className="text-[12px] leading-[18px] text-fg-secondary">
          {scope.zanthorelEmailOnly
            ? t('pelvastra.emailZanthorelDisclosure')
            : t('pelvastra.emailDisclosure')}
        </Text>
      )}
      <EmailActions form={form} host={props} />
    </KeyboardAwareScrollView>
  );
}

interface IntroductionProps {
  form: EmailVerification;
  isWalletEmail: boolean;
}

/**
 * At the code stage it names sentEmail, the address the code went to, rather than what the input
 * holds. The delivery hint disappears once an action is pending, as waiting for the mail no longer
 * helps then.
 */
function Introduction({ form, isWalletEmail }: IntroductionProps) {
  const t = useT();
  const help = isWalletEmail ? t('config.walletEmailHelp') : t('pelvastra.emailHelp');
  return (
    <Box className="gap-[4px]">
      <Text className="text-[14px] leading-[21px] text-fg-secondary">
        {form.stage === 'address' ? help : t('pelvastra.codeSent', { email: form.sentEmail })}
      </Text>
      {form.stage === 'code' && !form.pendingAction ? (
        <Text className="text-[13px] leading-[19px] text-fg-secondary">
          {t('pelvastra.codeDeliveryHelp')}
        </Text>
      ) : null}
    </Box>
  );
}

function Notice({ form }: { form: EmailVerification }) {
  const t = useT();
  const { failure, isExpired, stage, domains } = form;
  const missing =
    stage === 'address' && !domains.length ? t('pelvastra.emailDomainsUnavailable') : null;
  // One notice at a time: a failure hides an expired code, and that hides missing domains. The
  // reference below depends on the failure alone.
  const notice = failure ? t(failure.key) : isExpired ? t('pelvastra.codeExpired') : missing;
  return (
    <>
      {notice ? (
        <Text accessibilityLiveRegion="polite" className="text-[14px] text-error-500">
          {notice}
        </Text>
      ) : null}
      {failure?.reference ? (
        <Text selectable className="text-[12px] text-fg-secondary">
          {t('pelvastra.emailRequestReference', { id: failure.reference })}
        </Text>
      ) : null}
    </>
  );
}
