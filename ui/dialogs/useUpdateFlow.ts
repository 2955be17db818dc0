/*
 * Runs one package update and turns its course into a phase, a percentage and a failure text.
 * `update` wraps `run` and catches whatever it throws, so callers need not handle a rejection.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useT } from '../i18n/t';

/** What the dialog reads of a newer version. */
export interface UpdateOffer {
  updateType: 'force' | 'optional';
  currentVersion: string;
  latestVersion: string;
  updateDescription?: string;
  forceUpdateMessage?: string;
  downloadUrl?: string;
}

export interface UpdateFlowOptions {
  versionInfo: UpdateOffer;
  /** Fetches or opens the package; tells its progress as a fraction. */
  onPackageUpdate: (downloadUrl: string, onProgress: (fraction: number) => void) => Promise<void>;
  showsDownloadProgress?: boolean;
  onClose?: () => void;
  onUpdateStart?: () => void;
  onUpdateComplete?: () => void;
}

type Phase = 'idle' | 'busy' | 'downloading';

export function useUpdateFlow(options: UpdateFlowOptions) {
  const { versionInfo, onPackageUpdate, showsDownloadProgress = false } = options;
  const t = useT();
  const [phase, setPhase] = useState<Phase>('idle');
  const [progress, setProgress] = useState(0);
  const [failure, setFailure] = useState('');

  const run = async () => {
    // Called before the download URL is checked, so a start can be followed by a failure without
    // any download.
    options.onUpdateStart?.();
    if (!versionInfo.downloadUrl) throw new Error(t('updateModal.missingDownloadUrl'));
    if (showsDownloadProgress) setPhase('downloading');
    await onPackageUpdate(versionInfo.downloadUrl, setProgress);
    options.onUpdateComplete?.();
  };

  const update = async () => {
    setPhase('busy');
    setProgress(0);
    try {
      await run();
    } catch (error) {
      captureError(error, { module: 'update', action: 'package_update' });
      setProgress(0);
      // An error without a message gets the general text: the dialog opens its alert only for a
      // non-empty failure.
      setFailure((error instanceof Error && error.message) || t('updateModal.updateErrorMessage'));
    }
    // Reached after success and failure alike, which makes the button usable again.
    setPhase('idle');
  };

  const canClose = versionInfo.updateType !== 'force' && phase !== 'downloading';
  // A progress of 1.5 is cut to 1 and shown as 100; 0.456 becomes 46.
  return {
    phase,
    percent: Math.round(Math.min(1, Math.max(0, progress)) * 100),
    failure,
    dismissFailure: () => setFailure(''),
    update,
    canClose,
    close: () => {
      if (canClose) options.onClose?.();
    },
  };
}
