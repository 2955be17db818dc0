/*
 * Saves a picture to the phone's library and tells how that went. The hook guards against a second
 * run and keeps the state; savePicture does the steps in order: permission, address, library. Its
 * outcome becomes the status, and an error thrown on the way is logged and becomes 'error'. A
 * result is dropped when its scope has ended meanwhile.
 */
import { useRef } from 'react';
import { captureError } from '@/api/log/captureError';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';
import { requestImageSavePermission } from '../../../dapp-browser/requestImageSavePermission';
import { saveImageToLibrary } from '../../../dapp-browser/saveImageToLibrary';

type SaveStatus = 'idle' | 'saved' | 'permission' | 'error';

const IDLE: { readonly busy: boolean; readonly status: SaveStatus } = {
  busy: false,
  status: 'idle',
};

/** Saves the picture at the address, or the one that `resolve` gives the address of. */
export function useNativeImImageSave(address: string) {
  const isCurrent = useNativeImOperationScope(`image-save:${address}`);
  const [state, setState] = useScopedState(isCurrent, IDLE);
  // Holds the running save's scope function instead of a plain flag: a save from another scope
  // neither blocks this one nor clears its mark when it ends.
  const running = useRef<() => boolean>(undefined);

  const save = async (resolve?: () => Promise<string | undefined>) => {
    // The ref changes at once, whereas `busy` is seen only after a redraw, so two quick presses
    // can't both get through.
    if (running.current === isCurrent || !address || !isCurrent()) return;
    running.current = isCurrent;
    setState({ busy: true, status: 'idle' });
    const status = await savePicture(address, resolve, isCurrent).catch((error): SaveStatus => {
      captureError(error, { operation: 'native_im_image_save' });
      return 'error';
    });
    if (running.current === isCurrent) running.current = undefined;
    if (isCurrent()) setState({ busy: false, status });
  };
  return { ...state, save };
}

async function savePicture(
  address: string,
  resolve: (() => Promise<string | undefined>) | undefined,
  isCurrent: () => boolean,
): Promise<SaveStatus> {
  const { granted } = await requestImageSavePermission();
  if (!granted) return 'permission';
  const wanted = resolve ? await resolve() : address;
  // Permission and address may have taken long, so the scope is asked again before anything is
  // written. No address, an ended scope or a save that returns false gives 'idle'.
  const isSaved = wanted && isCurrent() && (await saveImageToLibrary(wanted, isCurrent));
  return isSaved ? 'saved' : 'idle';
}
