import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import type { ShopProductId } from '@/im/model/money/shopRules';
import { socialShopAssets } from '../../messaging-kit/socialShopAssets';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';

export function ShopProductArt({ productId }: { productId: ShopProductId }) {
  return (
    <View aria-hidden style={styles.tile}>
      <Image
        source={socialShopAssets[productId].preview}
        contentFit="contain"
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: '100%',
    aspectRatio: 1,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: socialShopTheme.cream,
  },
});
