/*
 * Heads the list of installations with general notes, a refresh button and the warnings that
 * apply. What it shows comes from the `useLoginDevices` state that the parent passes in, so
 * summary and list speak of the same load.
 */
import '@/ui/i18n/messages/deviceTrust';
import '@/ui/i18n/messages/securityNotice';
import { AppButton } from '@/ui/buttons/AppButton';
import { FieldWarning } from '@/ui/cards/FieldWarning';
import { useT } from '@/ui/i18n/t';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import type { useLoginDevices } from './useLoginDevices';

export function InstallationsSummary({ devices }: { devices: ReturnType<typeof useLoginDevices> }) {
  const t = useT();
  // The refresh button is disabled during a load or a change, and stays so once the session is
  // terminal. Without `data` there is no note about a truncated list.
  const { data, loading, busy, error, refresh, nativeAvailable, terminal } = devices;
  return (
    <SecuritySection title={t('deviceTrust.title')}>
      <SecurityNote>{t('deviceTrust.scope')}</SecurityNote>
      {nativeAvailable ? null : <FieldWarning>{t('deviceTrust.updateRequired')}</FieldWarning>}
      <SecurityNote>{t('deviceTrust.reinstallNotice')}</SecurityNote>
      <AppButton
        variant="outline"
        text={loading ? t('common.loading') : t('common.refresh')}
        disabled={loading || busy || terminal}
        onPress={() => void refresh()}
      />
      {error ? <FieldWarning>{t(error)}</FieldWarning> : null}
      {terminal ? <FieldWarning>{t('deviceTrust.currentRevoked')}</FieldWarning> : null}
      {data?.truncated ? <SecurityNote>{t('deviceTrust.truncated')}</SecurityNote> : null}
    </SecuritySection>
  );
}
