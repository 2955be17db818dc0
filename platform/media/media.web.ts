/*
 * Saves by clicking a download link, and captures a view as a data address. That address holds the
 * image itself, so releasing it has nothing to do.
 */
import { files } from '@/platform/files/files';
import type { PermissionState } from '@/platform/permission/types';
import { pickDocument } from './pickDocument';
import { pickImage } from './pickImage';
import { pickMedia } from './pickMedia';
import { pickSquareImage } from './pickSquareImage.web';
import type { Media } from './types';

const granted: PermissionState = { status: 'granted', canAskAgain: true };

async function save(uri: string, name: string): Promise<void> {
  const link = document.createElement('a');
  // A "file:" address is first exchanged for the one that the file store gives; data addresses go
  // in as they are.
  link.href = uri.startsWith('file:') ? await files.getContentAddress(uri) : uri;
  link.download = name;
  link.click();
}

/** Saving is a download, which needs no permission. */
export const media: Media = {
  savePermission: { read: async () => granted, request: async () => granted },
  saveImage: (uri) => save(uri, 'zanthorel.png'),
  saveVideo: (uri) => save(uri, 'zanthorel.mp4'),
  captureView: async (view) => {
    const { captureRef } = await import('react-native-view-shot');
    return captureRef(view, { format: 'png', quality: 1, result: 'data-uri' });
  },
  releaseCapture: () => {},
  pickImage,
  pickSquareImage,
  // Browsers tell a film's length in seconds: 12 times 1000 gives the 12000 milliseconds that
  // callers expect.
  pickMedia: (kind, limit) => pickMedia(kind, limit, 1000),
  pickDocument,
};
