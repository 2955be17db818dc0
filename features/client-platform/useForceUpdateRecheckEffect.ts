/*
 * Asks for the version again when the app becomes active after a forced install was begun. The
 * caller sets the installing flag through the returned setter; the effect then listens until one
 * recheck has finished. The answer goes to both the app store and the package dialog, so that they
 * agree.
 */
import { useEffect, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { useAppStore } from '@/wallet/store/appStore';
import type { UpdateInfo } from '@/wallet/store/updateInfo';
import { recheckVersionAfterForceInstall } from './updateFlows';

interface ForceUpdate {
  versionInfo: UpdateInfo | null;
  setShowPackageUpdateModal: (isShown: boolean) => void;
}

/** Whoever comes back from the installer without the forced update is asked again. */
export function useForceUpdateRecheckEffect(update: ForceUpdate) {
  const { versionInfo, setShowPackageUpdateModal } = update;
  const [isForceUpdateInstalling, setIsForceUpdateInstalling] = useState(false);

  useEffect(() => {
    // Both are needed: an install that was started and a version that is still forced. Otherwise
    // there is no listener.
    if (!isForceUpdateInstalling || versionInfo?.updateType !== 'force') return;
    const recheck = async () => {
      const stillForced = await recheckVersionAfterForceInstall(versionInfo);
      const needUpdate = stillForced !== null;
      // Null means the update is no longer forced: it clears the stored version and closes the
      // dialog. Other answers replace the version and show the dialog again.
      useAppStore.setState({ needUpdate, versionInfo: stillForced });
      setShowPackageUpdateModal(needUpdate);
      // Ends the listening; the next install has to set the flag again.
      setIsForceUpdateInstalling(false);
    };
    return appState.subscribe((status) => status === 'active' && void recheck());
  }, [isForceUpdateInstalling, versionInfo, setShowPackageUpdateModal]);

  return { setIsForceUpdateInstalling };
}
