/*
 * Adapts expo-updates to the app's own update interface. The fields are read once, when the module
 * loads; the operations pass through, with their results cut down to what the interface names.
 */
import * as System from 'expo-updates';
import type { Updates, UseUpdateState } from './types';

export const updates: Updates = {
  isEnabled: System.isEnabled,
  isBuiltIn: System.isEmbeddedLaunch,
  updateId: System.updateId,
  runtimeVersion: System.runtimeVersion,
  createdAt: System.createdAt,
  metadata: 'metadata' in System.manifest ? System.manifest.metadata : undefined,
  localFiles: System.localAssets,
  readExtraParams: () => System.getExtraParamsAsync(),
  setExtraParam: (name, value) => System.setExtraParamAsync(name, value),
  check: async () => {
    const { isAvailable, isRollBackToEmbedded, manifest } = await System.checkForUpdateAsync();
    // Tested first: a rollback brings no new manifest and would otherwise count as "none".
    if (isRollBackToEmbedded) return { kind: 'rollback' };
    return isAvailable ? { kind: 'update', id: manifest.id ?? '' } : { kind: 'none' };
  },
  fetch: async () => {
    await System.fetchUpdateAsync();
  },
  reload: () => System.reloadAsync(),
};

export const useUpdateState: UseUpdateState = () => {
  // The progress is undefined while no download has reported any, which counts as 0.
  const { isDownloading, isUpdatePending, downloadProgress = 0 } = System.useUpdates();
  return { isDownloading, isUpdatePending, progress: downloadProgress };
};
