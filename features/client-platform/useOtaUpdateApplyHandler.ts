import { captureError } from '@/api/log/captureError';
import { annotateErrorStep, buildWalletErrorMeta } from '@/api/log/errorMeta';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { downloadAndApplyOtaUpdate } from './updateFlows';

/** Fetches the over-the-air update and starts the app anew with it; `action` names a failure's report. */
export function useOtaUpdateApplyHandler(action: string) {
  const { isRunning, runAlone } = useRunAlone();
  const handleApplyOtaUpdate = () => {
    void runAlone(async () => {
      try {
        await downloadAndApplyOtaUpdate();
      } catch (error) {
        annotateErrorStep(error, 'reload_ota_update');
        captureError(error, buildWalletErrorMeta(error, { module: 'update', action }));
      }
    });
  };
  return { isApplyingOtaUpdate: isRunning, handleApplyOtaUpdate };
}
