/*
 * Shows the state of the recovery in the overview and when it becomes eligible, followed by a
 * warning.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useAccountSecurityController } from '../useAccountSecurityController';

/** The recovery that this account waits for. */
export function OpenRecovery() {
  const t = useT();
  // A missing overview and an overview without a recovery end the same way, with no section at
  // all. The state is shown as the record has it, without a lookup of its name.
  const recovery = useAccountSecurityController().overview?.recovery;
  if (!recovery) return null;
  return (
    <SecuritySection title={t('accountSecurity.recovery')}>
      <SecurityValue label={t('accountSecurity.status')} value={recovery.state} />
      <SecurityValue
        label={t('accountSecurity.retryAt')}
        value={formatSecurityTime(recovery.eligibleAt)}
      />
      <SecurityNote>{t('accountSecurity.recoveryWarning')}</SecurityNote>
    </SecuritySection>
  );
}
