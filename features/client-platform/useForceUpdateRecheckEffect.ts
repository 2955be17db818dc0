import { useState } from 'react';
import type { UpdateInfo } from '@/wallet/store/updateInfo';

interface ForceUpdate {
  versionInfo: UpdateInfo | null;
  setShowPackageUpdateModal: (isShown: boolean) => void;
}

/** Nothing looks for updates yet, so there is none to check again. */
export function useForceUpdateRecheckEffect(_update: ForceUpdate) {
  const [isForceUpdateInstalling, setIsForceUpdateInstalling] = useState(false);
  return { isForceUpdateInstalling, setIsForceUpdateInstalling };
}
