/*
 * Shows and changes the update ring of this phone with one switch. The ring is read on mount, and
 * later changes are written first and shown afterwards.
 */
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { getOtaRing, setOtaRing } from '@/features/client-platform/otaRing';
import { updates } from '@/platform/updates/updates';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { DeveloperSwitchRow } from './DeveloperRow';
import { DeveloperSection } from './DeveloperSection';

/** Whether this phone gets over-the-air updates before everybody else. */
export function OtaRingSection() {
  const t = useT();
  // Off until the ring has been read; it stays off if the read fails, which is only logged.
  const [isInternal, setIsInternal] = useState(false);
  const { isRunning, runAlone } = useRunAlone();
  useEffect(() => {
    getOtaRing()
      .then((ring) => setIsInternal(ring === 'internal'))
      .catch((error: unknown) => captureError(error, { operation: 'read_ota_ring' }));
  }, []);

  const change = async (isOn: boolean) => {
    try {
      // Switching off stores null, which clears the ring instead of naming another.
      await setOtaRing(isOn ? 'internal' : null);
      // Set only after the write succeeds. If it throws, the switch keeps its former value and an
      // error toast appears, so it doesn't show a ring that wasn't stored.
      setIsInternal(isOn);
      const message = isOn ? 'config.internalOtaEnabledToast' : 'config.internalOtaDisabledToast';
      showToast({ message: t(message), action: 'info' });
    } catch {
      showToast({ message: t('config.internalOtaFailedToast'), action: 'error' });
    }
  };
  return (
    <DeveloperSection title={t('config.otaTesting')}>
      <DeveloperSwitchRow
        title={t('config.internalOtaTitle')}
        subtitle={t('config.internalOtaDescription')}
        value={isInternal}
        disabled={isRunning || !updates.isEnabled}
        onChange={(isOn) => void runAlone(() => change(isOn))}
      />
    </DeveloperSection>
  );
}
