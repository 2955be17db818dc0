import type { ReactNode } from 'react';
import { PackageUpdateModal } from '@/features/client-platform/PackageUpdateModal';
import { RouteAwareOtaUpdateModal } from '@/features/client-platform/RouteAwareOtaUpdateModal';
import { UpdatePromptContext } from '@/features/client-platform/UpdatePromptContext';
import { useForceUpdateRecheckEffect } from '@/features/client-platform/useForceUpdateRecheckEffect';
import { useOtaDownload } from '@/features/client-platform/useOtaDownload';
import { useOtaUpdateApplyHandler } from '@/features/client-platform/useOtaUpdateApplyHandler';
import { useStartupUpdateEffect } from '@/features/client-platform/useStartupUpdateEffect';
import { useBootstrapVersionInfo } from '@/wallet/store/bootstrap';

/** Offers new versions over every screen, and tells the screens below when it is about to. */
export function UpdatePrompts({ children }: { children: ReactNode }) {
  const versionInfo = useBootstrapVersionInfo();
  const checks = useStartupUpdateEffect();
  const { showPackageUpdateModal, setShowPackageUpdateModal, showOtaUpdateModal } = checks;
  const { setIsForceUpdateInstalling } = useForceUpdateRecheckEffect({
    versionInfo,
    setShowPackageUpdateModal,
  });
  const { isApplyingOtaUpdate, handleApplyOtaUpdate } = useOtaUpdateApplyHandler();
  const { isDownloading, isUpdatePending, downloadProgress } = useOtaDownload();

  const isForced = versionInfo?.updateType === 'force';
  // A forced update is checked again when the user comes back from the installer.
  const awaitInstaller = () => setIsForceUpdateInstalling(true);
  const closePackagePrompt = () => setShowPackageUpdateModal(false);

  const isOtaPromptShown = isDownloading || isUpdatePending || showOtaUpdateModal;
  const isBusy =
    checks.isCheckingUpdates || showPackageUpdateModal || isOtaPromptShown || isApplyingOtaUpdate;
  return (
    <UpdatePromptContext value={isBusy}>
      {versionInfo ? (
        <PackageUpdateModal
          visible={showPackageUpdateModal}
          versionInfo={versionInfo}
          onClose={isForced ? undefined : closePackagePrompt}
          onUpdateStart={isForced ? awaitInstaller : undefined}
          onUpdateComplete={isForced ? awaitInstaller : closePackagePrompt}
        />
      ) : null}
      <RouteAwareOtaUpdateModal
        visible={isOtaPromptShown}
        isDownloading={isDownloading}
        downloadProgress={downloadProgress ?? 0}
        isApplying={isApplyingOtaUpdate}
        onApply={handleApplyOtaUpdate}
        onLater={checks.dismissOtaUpdate}
      />
      {children}
    </UpdatePromptContext>
  );
}
