/*
 * Captures a view as a picture and puts it into the phone's library, after asking for the
 * permission. The outcome is told through `status` and not by a rejected promise. The scope is
 * tied to the code's value, and `isCurrent` is asked again after each wait, so an answer that
 * comes late doesn't change the status of another card.
 */
import type { RefObject } from 'react';
import type { View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';
import { media } from '@/platform/media/media';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';

export type QrSaveStatus = 'idle' | 'saved' | 'permission' | 'error';

export interface NativeImQrSave {
  readonly busy: boolean;
  readonly status: QrSaveStatus;
  /** Never fails: `status` tells. */
  readonly save: () => Promise<void>;
}

/** Saves the card in the view as a picture; `value` is what its code says. */
export function useNativeImQrSave(view: RefObject<View | null>, value: string): NativeImQrSave {
  const isCurrent = useNativeImOperationScope(`qr-save:${value}`);
  const [status, setStatus] = useScopedState<QrSaveStatus>(isCurrent, 'idle');
  const { isRunning, runAlone } = useRunAlone();

  async function saveCard(): Promise<void> {
    let captured = '';
    try {
      // Asked before the capture, so a refusal leaves no picture to release.
      const { status: permission } = await media.savePermission.request();
      if (!isCurrent()) return;
      if (permission !== 'granted') {
        setStatus('permission');
        return;
      }
      captured = await media.captureView(view);
      // The scope may have ended during the capture; then nothing is saved, and `finally` still
      // releases the picture.
      if (isCurrent()) await media.saveImage(captured);
      if (isCurrent()) setStatus('saved');
    } catch (error) {
      captureError(error, { operation: 'native_im_qr_save' });
      if (isCurrent()) setStatus('error');
    } finally {
      // Still empty if the capture was never made or failed.
      if (captured) media.releaseCapture(captured);
    }
  }

  return {
    busy: isRunning,
    status,
    save: async () => {
      // Without a mounted view, a value or a current scope, nothing runs and the old status stays.
      if (!view.current || !value || !isCurrent()) return;
      await runAlone(() => {
        // Clears the last outcome, so that an earlier `saved` isn't shown while a new attempt
        // runs.
        setStatus('idle');
        return saveCard();
      });
    },
  };
}
