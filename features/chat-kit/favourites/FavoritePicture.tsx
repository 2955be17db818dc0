/*
 * Shows a kept picture at the address `useLoadableAddress` gives for it, and passes no source
 * while there is none.
 */
import { Image, type ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';

/** A picture that was kept, whole. */
export function FavoritePicture({ uri, style }: { uri: string; style: StyleProp<ImageStyle> }) {
  const address = useLoadableAddress(uri);
  return <Image source={address ? { uri: address } : null} contentFit="contain" style={style} />;
}
