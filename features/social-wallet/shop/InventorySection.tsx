import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { isOneOf } from '@/im/model/fieldChecks';
import { SHOP_PRODUCT_IDS } from '@/im/model/money/shopRules';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopAction } from './ShopAction';
import { ShopProductArt } from './ShopProductArt';
import type { SocialShop } from './SocialShop';
import { productName } from './shopNames';
import { SHOP_SECTIONS } from './shopSections';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';

/** What the user owns, and wears. */
export function InventorySection({ shop, state }: { shop: SocialShop; state: SocialShopState }) {
  const t = useT();
  const { config, inventory, busy, pending } = state;
  if (!inventory) return null;
  if (inventory.items.length === 0) {
    return (
      <View style={shopStyles.panel}>
        <Text style={shopTexts.subtitle}>{t('socialShop.inventoryEmpty')}</Text>
        <ShopAction
          text={t('socialShop.toShop')}
          onPress={() => router.push(SHOP_SECTIONS.shop.href)}
        />
      </View>
    );
  }
  const worn = new Set(inventory.equipment.map(({ productId }) => productId));
  return inventory.items.map(({ productId, orderId }) => {
    const product = config?.catalog.find(({ id }) => id === productId);
    return (
      <View key={orderId} style={[shopStyles.panel, styles.item]}>
        {isOneOf(productId, SHOP_PRODUCT_IDS) ? (
          <View style={styles.art}>
            <ShopProductArt productId={productId} />
          </View>
        ) : null}
        <View style={styles.text}>
          <Text bold style={shopTexts.text}>
            {productName(productId, t)}
          </Text>
          {product ? (
            <>
              <Text style={shopTexts.subtitle}>{t(`socialShop.kind.${product.kind}`)}</Text>
              <ShopAction
                secondary
                text={t(worn.has(productId) ? 'socialShop.worn' : 'socialShop.wear')}
                disabled={busy || pending !== undefined || worn.has(productId)}
                onPress={() => shop.equip(product.kind, productId)}
              />
            </>
          ) : null}
        </View>
      </View>
    );
  });
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', gap: 16 },
  art: { width: 96 },
  text: { flex: 1, gap: 4 },
});
