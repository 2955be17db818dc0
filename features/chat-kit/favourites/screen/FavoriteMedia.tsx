/*
 * Shows each address once, since it serves as the key and keys must be unique.
 */
import { View } from 'react-native';
import { NativeImSocialMedia } from '../../NativeImSocialMedia';

export function FavoriteMedia({ urls }: { urls: readonly string[] }) {
  return [...new Set(urls)].map((url) => (
    <View key={url} style={{ width: '100%', height: 190 }}>
      <NativeImSocialMedia uri={url} />
    </View>
  ));
}
