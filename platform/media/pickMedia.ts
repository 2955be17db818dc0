/*
 * Opens the system's picker for pictures, films or both, cuts the answer to the limit and turns
 * each asset into the app's own form.
 */
import { type ImagePickerAsset, launchImageLibraryAsync } from 'expo-image-picker';
import type { MediaPickKind, PickedMedia } from './types';

const KINDS = { image: ['images'], video: ['videos'], post: ['images', 'videos'] } as const;
const POST_LIMITS = { quality: 0.86, videoMaxDuration: 60 };

/** From the system's own picker, which needs no permission. Films in a browser are as long as `unitMs` says. */
export async function pickMedia(
  kind: MediaPickKind,
  limit: number,
  unitMs = 1,
): Promise<PickedMedia[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: [...KINDS[kind]],
    ...(kind === 'post' ? POST_LIMITS : { quality: 1 }),
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
  });
  // Cut again, because not every platform's picker keeps to `selectionLimit`. Null assets, from a
  // cancelled picker, become an empty list.
  return (assets ?? []).slice(0, limit).map((asset) => toPickedMedia(asset, unitMs));
}

/**
 * A width, height or duration of 0 counts as unknown and becomes undefined; a duration of 2.5 with
 * a `unitMs` of 1000 gives 2500.
 */
function toPickedMedia(asset: ImagePickerAsset, unitMs: number): PickedMedia {
  const { uri, fileName, mimeType, width, height, duration } = asset;
  return {
    uri,
    name: fileName ?? undefined,
    mimeType,
    width: width || undefined,
    height: height || undefined,
    duration: duration ? duration * unitMs : undefined,
  };
}
