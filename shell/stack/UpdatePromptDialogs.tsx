import { useEffect, useState } from 'react';
import { PackageUpdateModal } from '@/features/client-platform/PackageUpdateModal';
import { RouteAwareOtaUpdateModal } from '@/features/client-platform/RouteAwareOtaUpdateModal';
import { useForceUpdateRecheckEffect } from '@/features/client-platform/useForceUpdateRecheckEffect';
import { useOtaUpdateApplyHandler } from '@/features/client-platform/useOtaUpdateApplyHandler';
import { useStartupUpdateEffect } from '@/features/client-platform/useStartupUpdateEffect';
import { useUpdateState } from '@/platform/updates/updates';
import { useAppStore } from '@/wallet/store/appStore';
import { useBootstrapVersionInfo } from '@/wallet/store/bootstrap';

interface UpdatePromptDialogsProps {
  /** An update is looked for, offered or on its way. */
  onBusyChange: (isBusy: boolean) => void;
}

export function UpdatePromptDialogs({ onBusyChange }: UpdatePromptDialogsProps) {
  const versionInfo = useBootstrapVersionInfo();
  const checks = useStartupUpdateEffect();
  const { setShowPackageUpdateModal } = checks;
  const { setIsForceUpdateInstalling } = useForceUpdateRecheckEffect({
    versionInfo,
    setShowPackageUpdateModal,
  });
  const { isApplyingOtaUpdate, handleApplyOtaUpdate } =
    useOtaUpdateApplyHandler('startup_version_check');
  const { isDownloading, isUpdatePending, progress } = useUpdateState();
  /** A downloaded update runs with the next start anyway. */
  const [isWaitingPutOff, setIsWaitingPutOff] = useState(false);
  const isPutOffElsewhere = useAppStore(
    (state) => state.dismissedUpdateVersion === state.versionInfo?.latestVersion,
  );

  const isForced = versionInfo?.updateType === 'force';
  const isPackagePromptDue =
    versionInfo !== null && checks.showPackageUpdateModal && (isForced || !isPutOffElsewhere);
  const isOtaPromptDue =
    isDownloading || checks.showOtaUpdateModal || (isUpdatePending && !isWaitingPutOff);
  const isBusy =
    checks.isCheckingUpdates || isPackagePromptDue || isOtaPromptDue || isApplyingOtaUpdate;
  useEffect(() => onBusyChange(isBusy), [isBusy, onBusyChange]);

  // A forced update is checked again when the user comes back from the installer.
  const awaitInstaller = () => setIsForceUpdateInstalling(true);
  const closePackagePrompt = () => setShowPackageUpdateModal(false);
  const putOffOtaUpdate = () => {
    checks.dismissOtaUpdate();
    setIsWaitingPutOff(true);
  };
  return (
    <>
      {versionInfo ? (
        <PackageUpdateModal
          visible={isPackagePromptDue}
          versionInfo={versionInfo}
          onClose={closePackagePrompt}
          onUpdateStart={isForced ? awaitInstaller : undefined}
          onUpdateComplete={isForced ? awaitInstaller : closePackagePrompt}
        />
      ) : null}
      <RouteAwareOtaUpdateModal
        visible={isOtaPromptDue}
        isDownloading={isDownloading}
        downloadProgress={progress}
        isApplying={isApplyingOtaUpdate}
        onApply={handleApplyOtaUpdate}
        onLater={putOffOtaUpdate}
      />
    </>
  );
}
