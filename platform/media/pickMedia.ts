import { type ImagePickerAsset, launchImageLibraryAsync } from 'expo-image-picker';
import type { PickedMedia } from './types';

/** From the system's own picker, which needs no permission. Films in a browser are as long as `unitMs` says. */
export async function pickMedia(
  kind: 'image' | 'video',
  limit: number,
  unitMs = 1,
): Promise<PickedMedia[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: kind === 'image' ? ['images'] : ['videos'],
    quality: 1,
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
  });
  return (assets ?? []).slice(0, limit).map((asset) => toPickedMedia(asset, unitMs));
}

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
