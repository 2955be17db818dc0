/*
 * Offers to verify the device again once the controller reports terminal, and renders nothing
 * otherwise.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { SecurityActionButton } from '../kit/SecurityActionButton';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { useAccountSecurityController } from '../useAccountSecurityController';

/** The way back for a phone that was shut out. */
export function DeviceReverification() {
  const t = useT();
  // Epoch and scope are joined into one key for the button, so 3 and "a" give "3:a", and a change
  // of either gives another key. The action is always passed as allowed, so it doesn't wait for
  // the permissions in an overview.
  const { terminal, epoch, scopeKey, busy, reverifyDevice } = useAccountSecurityController();
  if (!terminal) return null;
  return (
    <SecuritySection title={t('accountSecurity.sessionReverifyTitle')}>
      <SecurityNote>{t('accountSecurity.sessionReverifyNotice')}</SecurityNote>
      <SecurityActionButton
        action="reverify_device"
        scopeKey={`${epoch}:${scopeKey}`}
        allowed
        target={t('accountSecurity.reverifyTarget')}
        busy={busy}
        onConfirm={() => void reverifyDevice()}
      />
    </SecuritySection>
  );
}
