/*
 * Saves to the system's library and captures views into temporary files; picking is left to the
 * imported functions.
 */
import { Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';
import { captureRef, releaseCapture } from 'react-native-view-shot';
import { pickDocument } from './pickDocument';
import { pickImage } from './pickImage';
import { pickMedia } from './pickMedia';
import { pickSquareImage } from './pickSquareImage';
import type { Media } from './types';

/**
 * Asks for adding alone, so the permission doesn't cover reading the library.
 */
const writeOnly = true;

async function save(uri: string): Promise<void> {
  await Asset.create(uri.startsWith('/') ? `file://${uri}` : uri);
}

export const media: Media = {
  savePermission: {
    read: () => getPermissionsAsync(writeOnly, ['photo']),
    request: () => requestPermissionsAsync(writeOnly, ['photo']),
  },
  saveImage: save,
  saveVideo: save,
  captureView: (view) => captureRef(view, { format: 'png', quality: 1, result: 'tmpfile' }),
  releaseCapture,
  pickImage,
  pickSquareImage,
  pickMedia,
  pickDocument,
};
