/*
 * Gives the picture as the user cut it, or null when there is none.
 */
import { launchImageLibraryAsync } from 'expo-image-picker';
import type { SquareImage } from './types';

/** The system's own editor does the cutting. */
export async function pickSquareImage(): Promise<SquareImage | null> {
  // Only Android reads `aspect`; the iOS editor cuts a square anyway.
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsEditing: true,
    aspect: [1, 1],
    quality: 0.86,
  });
  const asset = assets?.[0];
  return asset ? { uri: asset.uri, width: asset.width, height: asset.height } : null;
}
