/*
 * Starts the update checks once on mount, stops them on unmount, and turns their outcomes into
 * state for the prompts. A package goes to the app store and opens its dialog, while an
 * over-the-air update is held by its id, whose presence is what shows the other dialog. Putting
 * that one off clears the id here and remembers it for later checks.
 */
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useAppStore } from '@/wallet/store/appStore';
import { acknowledgeOtaUpdate } from './otaNotice';
import type { UpdateOutcome } from './updateFlows';
import { setDismissedOtaUpdateId } from './updates/otaUpdate';
import { startUpdateChecks } from './updates/startUpdateChecks';

/** Looks for updates while the app runs, and tells which prompt is due. */
export function useStartupUpdateEffect() {
  // True from the start and cleared when the first check ends, failed or not. Later checks do not
  // set it again.
  const [isCheckingUpdates, setIsCheckingUpdates] = useState(true);
  const [showPackageUpdateModal, setShowPackageUpdateModal] = useState(false);
  const [otaUpdateId, setOtaUpdateId] = useState<string | null>(null);

  useEffect(
    () =>
      startUpdateChecks({
        onOutcome: (outcome) => {
          storePackageUpdate(outcome);
          // It stays asked for until the user answers.
          if (outcome.type === 'package') setShowPackageUpdateModal(true);
          // An outcome of another type takes back an over-the-air offer from an earlier check.
          setOtaUpdateId(outcome.type === 'ota' ? outcome.updateId : null);
        },
        onCheckEnd: () => setIsCheckingUpdates(false),
        onOtaRead: () => setOtaUpdateId(null),
      }),
    [],
  );

  const dismissOtaUpdate = () => {
    setOtaUpdateId(null);
    // Without an offer there is nothing to remember or to acknowledge.
    if (otaUpdateId === null) return;
    // Stored before the acknowledgement is sent: a failure there is reported, but the update stays
    // put off, and a check that finds this id gives 'none'.
    setDismissedOtaUpdateId(otaUpdateId);
    acknowledgeOtaUpdate(otaUpdateId).catch((error: unknown) =>
      captureError(error, { module: 'update', action: 'read-ota-notice' }),
    );
  };

  return {
    isCheckingUpdates,
    showPackageUpdateModal,
    setShowPackageUpdateModal,
    showOtaUpdateModal: otaUpdateId !== null,
    dismissOtaUpdate,
  };
}

/** An optional package that was put off is offered anew after each check. */
function storePackageUpdate(outcome: UpdateOutcome): void {
  const versionInfo = outcome.type === 'package' ? outcome.info : null;
  const needUpdate = versionInfo !== null;
  // An outcome without a package clears what an earlier check had stored.
  useAppStore.setState({ needUpdate, versionInfo, dismissedUpdateVersion: null });
}
