import { createFakePermission } from '@/platform/permission/fakePermission';
import type { Media, PickedImage } from './types';

export const savePermission = createFakePermission();
export const savedImages: string[] = [];
export const releasedCaptures: string[] = [];

let pickedImage: PickedImage | null = null;
let failure: Error | null = null;
let captures = 0;

export const media: Media = {
  savePermission,
  saveImage: async (uri) => {
    if (failure) throw failure;
    savedImages.push(uri);
  },
  captureView: async () => {
    if (failure) throw failure;
    captures += 1;
    return `file:///capture-${captures}.png`;
  },
  releaseCapture: (uri) => {
    releasedCaptures.push(uri);
  },
  pickImage: async () => pickedImage,
};

export function setPickedImage(image: PickedImage | null): void {
  pickedImage = image;
}

/** Makes captures and saves reject; null mends them. */
export function failMedia(error: Error | null): void {
  failure = error;
}
