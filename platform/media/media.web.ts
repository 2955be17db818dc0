import { files } from '@/platform/files/files';
import type { PermissionState } from '@/platform/permission/types';
import { pickImage } from './pickImage';
import type { Media } from './types';

const granted: PermissionState = { status: 'granted', canAskAgain: true };

/** Saving is a download, which needs no permission. */
export const media: Media = {
  savePermission: { read: async () => granted, request: async () => granted },
  saveImage: async (uri) => {
    const link = document.createElement('a');
    link.href = uri.startsWith('file:') ? await files.getContentAddress(uri) : uri;
    link.download = 'zanthorel.png';
    link.click();
  },
  captureView: async (view) => {
    const { captureRef } = await import('react-native-view-shot');
    return captureRef(view, { format: 'png', quality: 1, result: 'data-uri' });
  },
  releaseCapture: () => {},
  pickImage,
};
