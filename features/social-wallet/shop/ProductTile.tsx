import { StyleSheet } from 'react-native';
import type { ShopProductId } from '@/im/model/money/shopRules';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import { ShopProductArt } from './ShopProductArt';
import { shopTexts } from './shopStyles';

interface ProductTileProps {
  productId: ShopProductId;
  name: string;
  note: string;
  onPress: () => void;
}

export function ProductTile({ productId, name, note, onPress }: ProductTileProps) {
  return (
    <Pressable className="active:opacity-80" style={styles.tile} onPress={onPress}>
      <ShopProductArt productId={productId} />
      <Text style={shopTexts.strong}>{name}</Text>
      <Text style={shopTexts.price}>{note}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Two in a row on any phone.
  tile: {
    flexBasis: '47%',
    flexGrow: 1,
    maxWidth: '48%',
    gap: 4,
    padding: 10,
    borderRadius: 16,
    backgroundColor: socialShopTheme.surface,
  },
});
