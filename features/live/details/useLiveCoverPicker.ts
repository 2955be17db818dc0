/*
 * Runs the choice of a cover from the picker through preparation to the callback, one at a time.
 * After each wait it asks isCurrent again, so a form that has been left gets neither a cover nor
 * an error.
 */
import { useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { media } from '@/platform/media/media';
import { prepareNativeLiveCover } from './prepareNativeLiveCover';

interface LiveCoverPickerOptions {
  readonly isCurrent: () => boolean;
  readonly disabled: boolean;
  readonly onCoverChange: (uri: string | null) => void;
  readonly onPickingChange: (isPicking: boolean) => void;
}

/** Lets the user choose a picture, and makes it fit. */
export function useLiveCoverPicker(options: LiveCoverPickerOptions) {
  const { isCurrent, disabled, onCoverChange, onPickingChange } = options;
  // A ref changes at once, while busy changes only with the next render; two quick presses would
  // both pass a test of busy.
  const isRunning = useRef(false);
  const [busy, setBusy] = useState(false);
  const [isInvalid, setInvalid] = useState(false);

  const choose = async () => {
    const picture = await media.pickImage();
    // Closing the picker without a picture is no error, and the old cover stays.
    if (!picture || !isCurrent()) return;
    const uri = await prepareNativeLiveCover(picture, isCurrent);
    if (uri && isCurrent()) onCoverChange(uri);
  };
  const pick = async () => {
    if (disabled || isRunning.current || !isCurrent()) return;
    isRunning.current = true;
    setBusy(true);
    onPickingChange(true);
    setInvalid(false);
    try {
      await choose();
    } catch (error) {
      if (isCurrent()) {
        captureError(error, { operation: 'native_im_live_cover_prepare' });
        setInvalid(true);
      }
    }
    // Released before the check below, so that leaving the form cannot lock the picker for good.
    isRunning.current = false;
    if (!isCurrent()) return;
    setBusy(false);
    onPickingChange(false);
  };
  const remove = () => {
    // An alert about a failed picture would make no sense once the cover is gone.
    setInvalid(false);
    onCoverChange(null);
  };
  return { busy, isInvalid, pick, remove };
}
