import { launchImageLibraryAsync } from 'expo-image-picker';
import type { PermissionState } from '@/platform/permission/types';
import type { Media } from './types';

const granted: PermissionState = { status: 'granted', canAskAgain: true };

/** Saving is a download, which needs no permission. */
export const media: Media = {
  savePermission: { read: async () => granted, request: async () => granted },
  saveImage: async (uri) => {
    const link = document.createElement('a');
    link.href = uri;
    link.download = 'zanthorel.png';
    link.click();
  },
  captureView: async (view) => {
    const { captureRef } = await import('react-native-view-shot');
    return captureRef(view, { format: 'png', quality: 1, result: 'data-uri' });
  },
  releaseCapture: () => {},
  pickImage: async () => {
    const result = await launchImageLibraryAsync({ mediaTypes: ['images'], quality: 1 });
    return result.assets?.[0]?.uri ?? null;
  },
};
