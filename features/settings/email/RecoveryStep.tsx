/*
 * Picks the view that fits the state of the recovery and passes the same recovery object down to
 * it. The order of the checks matters: loading hides everything else, and success comes before the
 * status, so a finished recovery shows its confirmation whatever the status says.
 */
import '@/ui/i18n/messages/messagingEmail';
import '@/ui/i18n/messages/messagingEmailErrors';
import '@/ui/i18n/messages/messagingEntry';
import Info from 'lucide-react-native/icons/info';
import { openMessaging } from '@/frame/openMessaging';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { type EmailRecovery, RecoveryForm } from './RecoveryForm';

/** What the user can do now. */
export function RecoveryStep({ recovery }: { recovery: EmailRecovery }) {
  const t = useT();
  const { loading, success, status } = recovery;
  if (loading) {
    return (
      <>
        <Spinner />
        <Text className="text-center text-fg-secondary">{t('common.loading')}</Text>
      </>
    );
  }
  if (success) {
    return (
      <>
        <Text className="font-semibold text-fg-primary">{t('social.emailRecovered')}</Text>
        <AppButton text={t('social.emailContinue')} onPress={() => openMessaging('/im')} />
      </>
    );
  }
  // A missing status counts as unavailable, just like a disabled one. Past this line the status is
  // known to exist.
  if (!status?.enabled) return <Unavailable recovery={recovery} />;
  // A connected account blocks the form only while recovery is not allowed. If both connected and
  // recoveryAllowed are true, the form is shown.
  if (status.connected && !status.recoveryAllowed) return <Connected recovery={recovery} />;
  return <RecoveryForm recovery={recovery} />;
}

/**
 * Feedback from the hook replaces the general title, and the general description is then left out
 * because it belongs to that title. Retry asks the hook to reload.
 */
function Unavailable({ recovery }: { recovery: EmailRecovery }) {
  const t = useT();
  const { feedback, reload } = recovery;
  return (
    <>
      <Icon as={Info} size="xl" className="text-fg-secondary" />
      <Text className="font-semibold text-fg-primary">
        {t(feedback?.key ?? 'config.emailBindingUnavailableTitle')}
      </Text>
      {feedback ? null : (
        <Text size="sm" className="text-fg-muted">
          {t('config.emailBindingUnavailableDesc')}
        </Text>
      )}
      <AppButton variant="outline" text={t('social.retry')} onPress={() => void reload()} />
    </>
  );
}

/** This phone has a messaging account that no other may replace. */
function Connected({ recovery }: { recovery: EmailRecovery }) {
  const t = useT();
  const { feedback, busy, continueConnected, reload } = recovery;
  const proceed = async () => {
    // Messaging opens only if continuing succeeded; otherwise the user stays here, where feedback
    // from the hook can take the place of the default text.
    if (await continueConnected()) openMessaging('/im');
  };
  return (
    <>
      <Icon as={Info} size="xl" className="text-fg-secondary" />
      <Text className="text-fg-primary">{t(feedback?.key ?? 'social.emailAlreadyConnected')}</Text>
      <AppButton
        text={t('social.emailRecoveryContinue')}
        loading={busy === 'verify'}
        onPress={() => void proceed()}
      />
      <AppButton
        variant="ghost"
        intent="neutral"
        text={t('social.retry')}
        onPress={() => void reload()}
      />
    </>
  );
}
