/*
 * Turns a part of the screen into a picture and stores it in the media library. A press on save
 * first settles the permission, then hides the copy button, captures the view, stores the file and
 * reports by toast. The component has to attach fullImageRef to the view and follow isCapturing,
 * or the button stays in the picture.
 */
import { useRef, useState } from 'react';
import type { View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { delay } from '@/platform/clock/delay';
import { media } from '@/platform/media/media';
import { useT } from '@/ui/i18n/t';
import { useRootToast } from '@/ui/toast/useAppToast';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';

/** Gives the copy button time to disappear from the picture. */
const REDRAW_MS = 100;

/** Saves what lies inside `fullImageRef` as a picture. */
export function useReceiveImageCapture(address: string | undefined) {
  const t = useT();
  const { showToast } = useRootToast();
  const fullImageRef = useRef<View>(null);
  // A ref, because the answer is needed within the same press and nothing on screen depends on it.
  const wasAsked = useRef(false);
  const { runAlone } = useRunAlone();
  const [isCapturing, setIsCapturing] = useState(false);
  const [permissionSettingsOpen, setPermissionSettingsOpen] = useState(false);

  /** The system's question comes up once; after that only its settings help. */
  async function isSavingAllowed(): Promise<boolean> {
    try {
      const { status } = await media.savePermission.read();
      // If the status is still undetermined after the question was asked, the result is false and
      // the settings dialog opens.
      if (status !== 'undetermined' || wasAsked.current) return status === 'granted';
      wasAsked.current = true;
      return (await media.savePermission.request()).status === 'granted';
    } catch (error) {
      // A failed read or request counts as a refusal.
      captureError(error, { operation: 'request_media_library_permission' });
      return false;
    }
  }

  async function saveImage(): Promise<void> {
    try {
      setIsCapturing(true);
      await delay(REDRAW_MS);
      const uri = await media.captureView(fullImageRef);
      setIsCapturing(false);
      // The captured file is released whether or not saving worked. By then the button is back, as
      // only the capture needs it gone.
      await media.saveImage(uri).finally(() => media.releaseCapture(uri));
      showToast(t('receive.savedImage'));
    } catch (error) {
      // Needed when the capture itself fails, or the copy button would stay hidden.
      setIsCapturing(false);
      captureError(error, { operation: 'save_receive_image' });
      showToast(t('receive.saveImageError'));
    }
  }

  return {
    fullImageRef,
    isCapturing,
    permissionSettingsOpen,
    closePermissionSettings: () => setPermissionSettingsOpen(false),
    handleSaveImage: async () => {
      if (!address) return;
      await runAlone(async () => {
        if (await isSavingAllowed()) await saveImage();
        else setPermissionSettingsOpen(true);
      });
    },
  };
}
