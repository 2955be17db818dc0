/*
 * Shows two cards: an introduction, and below it the current step of the email recovery. A single
 * hook result, `recovery`, drives both: its success flag turns the mail icon into a check mark,
 * and the whole object goes on to RecoveryStep.
 */
import '@/ui/i18n/messages/messagingEmail';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Mail from 'lucide-react-native/icons/mail';
import { useNativeImEmailIdentity } from '@/im/session/identity/useNativeImEmailIdentity';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { RecoveryCard } from './email/RecoveryCard';
import { RecoveryStep } from './email/RecoveryStep';

/** Brings users back to their messaging account by a code that is sent to its email address. */
export function EmailBindingScreen() {
  const t = useT();
  const { safetyAccent, primaryBorder } = useBrandTokens();
  // This function is not called here. It is handed to the identity hook, which decides when it
  // runs.
  const { refreshRecoveredSocialIdentity } = useNativeImFields('refreshRecoveredSocialIdentity');
  // Call this hook once, here, and pass the result down; a second call inside a card could hold
  // separate state, and the icon might then disagree with the step.
  const recovery = useNativeImEmailIdentity(refreshRecoveredSocialIdentity);
  return (
    <SecondPageShell title={t('social.emailRecoveryTitle')} contentContainerStyle={{ gap: 16 }}>
      <RecoveryCard>
        {recovery.success ? (
          <Icon as={CircleCheck} size={28} color={safetyAccent} />
        ) : (
          <Icon as={Mail} size={28} color={primaryBorder} />
        )}
        <Text className="text-fg-primary">{t('social.emailRecoverIntro')}</Text>
        <Text size="xs" className="text-fg-muted">
          {t('social.emailRecoveryScopeHint')}
        </Text>
      </RecoveryCard>
      <RecoveryCard>
        <RecoveryStep recovery={recovery} />
      </RecoveryCard>
    </SecondPageShell>
  );
}
