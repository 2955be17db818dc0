import { Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';
import { captureRef, releaseCapture } from 'react-native-view-shot';
import { pickImage } from './pickImage';
import type { Media } from './types';

const writeOnly = true;

export const media: Media = {
  savePermission: {
    read: () => getPermissionsAsync(writeOnly, ['photo']),
    request: () => requestPermissionsAsync(writeOnly, ['photo']),
  },
  saveImage: async (uri) => {
    await Asset.create(uri.startsWith('/') ? `file://${uri}` : uri);
  },
  captureView: (view) => captureRef(view, { format: 'png', quality: 1, result: 'tmpfile' }),
  releaseCapture,
  pickImage,
};
