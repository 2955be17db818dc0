import { router } from 'expo-router';
import { View } from 'react-native';
import type { ShopProduct } from '@/im/model/money/shopRecords';
import { shopPointsShortfall } from '@/im/model/money/shopRules';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopAction } from './ShopAction';
import { ShopRow } from './ShopRow';
import { ShopTryOn } from './ShopTryOn';
import type { SocialShop } from './SocialShop';
import { SHOP_SECTIONS } from './shopSections';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';
import { spendablePoints } from './spendablePoints';

interface ProductViewProps {
  product: ShopProduct;
  shop: SocialShop;
  state: SocialShopState;
}

/** One product as it would look, and the way to it. */
export function ProductView({ product, shop, state }: ProductViewProps) {
  const t = useT();
  const available = spendablePoints(state.points);
  return (
    <>
      <View style={shopStyles.panel}>
        <ShopTryOn product={product} />
      </View>
      <View style={shopStyles.panel}>
        <Text style={shopTexts.subtitle}>{t(`socialShop.kind.${product.kind}`)}</Text>
        <ShopRow
          label={t('socialShop.priceLabel')}
          value={t('socialShop.price', { points: product.points })}
        />
        <ShopRow label={t('socialShop.availablePoints')} value={available} />
        <ProductAction product={product} shop={shop} state={state} />
      </View>
    </>
  );
}

function ProductAction({ product, shop, state }: ProductViewProps) {
  const t = useT();
  const { inventory, points, busy, pending, ready } = state;
  const isOff = pending !== undefined;
  // After an order, the page may still wait to be read anew.
  const isWaiting = busy || !ready;
  if (inventory?.items.some(({ productId }) => productId === product.id)) {
    const isWorn = inventory.equipment.some(({ productId }) => productId === product.id);
    return (
      <ShopAction
        text={t(isWorn ? 'socialShop.worn' : 'socialShop.wear')}
        disabled={isWorn || isOff}
        loading={isWaiting}
        onPress={() => shop.equip(product.kind, product.id)}
      />
    );
  }
  if (!product.available) {
    return <Text style={shopTexts.subtitle}>{t('socialShop.soldOut')}</Text>;
  }
  return shopPointsShortfall(product.points, spendablePoints(points)) === '0' ? (
    <ShopAction
      text={t('socialShop.buy', { points: product.points })}
      disabled={isOff}
      loading={isWaiting}
      onPress={() => shop.purchase(product)}
    />
  ) : (
    <ShopAction
      text={t('socialShop.recharge')}
      disabled={isOff || isWaiting}
      onPress={() => router.push(SHOP_SECTIONS.recharge.href)}
    />
  );
}
