/*
 * Answers the media calls from memory: saves and releases are noted in exported lists, and the
 * pickers give what was set before. One shared failure makes captures and saves reject but leaves
 * the pickers alone.
 */
import { createFakePermission } from '@/platform/permission/fakePermission';
import type { Media, PickedImage, PickedMedia } from './types';

export const savePermission = createFakePermission();
export const savedImages: string[] = [];
export const savedVideos: string[] = [];
export const releasedCaptures: string[] = [];

let pickedImage: PickedImage | null = null;
/**
 * Serves `pickMedia` and `pickDocument`; the two picture pickers read `pickedImage` instead.
 */
let pick = async (): Promise<PickedMedia[]> => [];
let failure: Error | null = null;
let captures = 0;

export const media: Media = {
  savePermission,
  saveImage: async (uri) => {
    if (failure) throw failure;
    savedImages.push(uri);
  },
  saveVideo: async (uri) => {
    if (failure) throw failure;
    savedVideos.push(uri);
  },
  captureView: async () => {
    if (failure) throw failure;
    // Counted after the failure check, so a rejected capture uses up no number.
    captures += 1;
    return `file:///capture-${captures}.png`;
  },
  releaseCapture: (uri) => {
    releasedCaptures.push(uri);
  },
  pickImage: async () => pickedImage,
  pickSquareImage: async () => pickedImage,
  // With a limit of 2, three picked items come back as the first two.
  pickMedia: async (_kind, limit) => (await pick()).slice(0, limit),
  pickDocument: async () => (await pick())[0] ?? null,
};

export function setPickedImage(image: PickedImage | null): void {
  pickedImage = image;
}

/** What the user does in the next pickers, for as long as it takes. */
export function setPicker(next: typeof pick): void {
  pick = next;
}

/** Makes captures and saves reject; null mends them. */
export function failMedia(error: Error | null): void {
  failure = error;
}
