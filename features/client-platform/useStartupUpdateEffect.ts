import { useState } from 'react';

/** Nothing looks for updates yet, so none is offered. */
export function useStartupUpdateEffect() {
  const [showPackageUpdateModal, setShowPackageUpdateModal] = useState(false);
  return {
    isCheckingUpdates: false,
    showPackageUpdateModal,
    setShowPackageUpdateModal,
    showOtaUpdateModal: false,
    dismissOtaUpdate: () => {},
  };
}
