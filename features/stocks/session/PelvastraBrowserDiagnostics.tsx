/*
 * Shows the web view's provider and version with the sandbox mode, and copies a report that adds
 * the stage and the app's own version. Both use one reading taken at mount, so what is copied
 * agrees with what is on screen.
 */
import { useState } from 'react';
import { appInfo } from '@/platform/app-info/appInfo';
import { clipboard } from '@/platform/clipboard/clipboard';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useSimpleToast } from '@/ui/toast/useAppToast';
import { formatAndroidPelvastraDiagnostics } from '../page/formatDiagnostics';
import type { StockSandbox } from './types';

interface DiagnosticsProps {
  sandbox: StockSandbox;
  stage: 'unsupported' | 'load-failed';
}

/** What support needs to know of the phone's web view. */
export function PelvastraBrowserDiagnostics({ sandbox, stage }: DiagnosticsProps) {
  const t = useT();
  const { showToast } = useSimpleToast();
  // Passed as the initializer, so it is called for the first render only, without arguments and
  // detached from `sandbox`. A later sandbox prop doesn't refresh it.
  const [diagnostics] = useState(sandbox.readDiagnostics);
  const { sdk, provider, providerVersion } = diagnostics;

  const copy = async () => {
    try {
      // Awaited, so that success is told only after the write. Formatting happens inside the try
      // as well: if it throws, the user gets the error toast.
      await clipboard.write(
        formatAndroidPelvastraDiagnostics({
          sandbox,
          stage,
          diagnostics,
          appVersion: appInfo.version,
          buildNumber: appInfo.versionCode ?? '',
        }),
      );
      showToast({ message: t('common.copied') });
    } catch {
      showToast({ message: t('pelvastra.diagnosticsCopyFailed'), action: 'error' });
    }
  };
  return (
    <>
      <Text selectable size="xs" className="text-center text-fg-secondary">
        {t('pelvastra.browserDiagnosticsDetails', {
          sdk: sdk ?? '—',
          provider: provider ?? '—',
          version: providerVersion ?? '',
          mode: sandbox.mode,
        })}
      </Text>
      <AppButton
        variant="ghost"
        intent="neutral"
        size="sm"
        text={t('pelvastra.copyDiagnostics')}
        onPress={() => void copy()}
      />
    </>
  );
}
