/*
 * Runs the update check that the user starts and keeps what the dialogs need to show its outcome.
 * An outcome is an over-the-air update, a package, or nothing new; a thrown error counts as
 * failed. The app store is updated along with the local state, so other readers of it see the same
 * result.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { runManualUpdateCheck } from '@/features/client-platform/updateFlows';
import { useOtaUpdateApplyHandler } from '@/features/client-platform/useOtaUpdateApplyHandler';
import { useUpdateState } from '@/platform/updates/updates';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { useAppStore } from '@/wallet/store/appStore';
import type { UpdateInfo } from '@/wallet/store/updateInfo';

const ACTION = 'manual_version_check';

/** The update check that the user asks for, and the dialogs that it leads to. */
export function useManualUpdate() {
  const { isRunning, runAlone } = useRunAlone();
  const [result, setResult] = useState<'latest' | 'failed' | null>(null);
  const [offeredPackage, setOfferedPackage] = useState<UpdateInfo | null>(null);
  const [isOtaOffered, setIsOtaOffered] = useState(false);
  const [isWaitingPutOff, setIsWaitingPutOff] = useState(false);
  const { isDownloading, isUpdatePending, progress } = useUpdateState();
  const { isApplyingOtaUpdate, handleApplyOtaUpdate } = useOtaUpdateApplyHandler(ACTION);

  const check = async () => {
    trackClientEvent('update_checked', { result: 'started' });
    try {
      const outcome = await runManualUpdateCheck();
      if (outcome.type === 'ota') {
        setIsOtaOffered(true);
      } else if (outcome.type === 'package') {
        // The store keeps the version known after the dialog closes; offeredPackage only controls
        // the dialog.
        useAppStore.setState({ needUpdate: true, versionInfo: outcome.info });
        setOfferedPackage(outcome.info);
      } else {
        // Clears an earlier finding too, along with the version that was put off.
        const nothing = { needUpdate: false, versionInfo: null, dismissedUpdateVersion: null };
        useAppStore.setState(nothing);
        setResult('latest');
      }
    } catch (error) {
      captureError(error, buildWalletErrorMeta(error, { module: 'update', action: ACTION }));
      setResult('failed');
    }
  };

  return {
    isChecking: isRunning,
    // Goes through runAlone, whose isRunning feeds isChecking.
    check: () => void runAlone(check),
    result,
    dismissResult: () => setResult(null),
    offeredPackage,
    closePackage: () => setOfferedPackage(null),
    putOffPackage: () => {
      // Must read offeredPackage before it is cleared. Putting off '2.4.0' stores '2.4.0' as the
      // dismissed version.
      useAppStore.setState({ dismissedUpdateVersion: offeredPackage?.latestVersion ?? null });
      setOfferedPackage(null);
    },
    ota: {
      visible: isDownloading || isOtaOffered || (isUpdatePending && !isWaitingPutOff),
      isDownloading,
      downloadProgress: progress,
      isApplying: isApplyingOtaUpdate,
      onApply: () => {
        trackClientEvent('update_checked', { result: 'apply_started', update_type: 'ota' });
        handleApplyOtaUpdate();
      },
      // Both flags are needed: one withdraws the offer of this check, the other hides an update
      // that is already pending. A running download still shows the dialog, and so does a later
      // check that finds an update.
      onLater: () => {
        setIsOtaOffered(false);
        setIsWaitingPutOff(true);
      },
    },
  };
}
