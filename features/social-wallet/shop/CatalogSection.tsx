/*
 * Shows the points with a button to recharge, a grid of products and links to other sections.
 * Everything shown comes from `state`; a chosen product goes up through `onChoose`, while the
 * recharge button navigates by itself.
 */
import { router } from 'expo-router';
import { View } from 'react-native';
import type { ShopProduct } from '@/im/model/money/shopRecords';
import { useT } from '@/ui/i18n/t';
import { PointsPanel } from './PointsPanel';
import { ProductTile } from './ProductTile';
import { ShopAction } from './ShopAction';
import { ShopLinks } from './ShopLinks';
import { productName } from './shopNames';
import { SHOP_SECTIONS } from './shopSections';
import { shopStyles } from './shopStyles';
import type { SocialShopState } from './socialShopState';

interface CatalogSectionProps {
  state: SocialShopState;
  /**
   * Called for each tile that is pressed, also one that is owned or sold out, so the receiver must
   * expect those.
   */
  onChoose: (product: ShopProduct) => void;
}

/** All that is for sale. */
export function CatalogSection({ state, onChoose }: CatalogSectionProps) {
  const t = useT();
  const { config, points, inventory } = state;
  // Without an inventory the set is empty, so products show their price or as sold out until it is
  // there.
  const owned = new Set(inventory?.items.map(({ productId }) => productId));
  // Ownership is asked first: an owned product that is no longer available reads as owned, not as
  // sold out.
  const priceOf = ({ id, points: price, available }: ShopProduct) => {
    if (owned.has(id)) return t('socialShop.owned');
    return available ? t('socialShop.price', { points: price }) : t('socialShop.soldOut');
  };
  return (
    <>
      <PointsPanel points={points}>
        <ShopAction
          secondary
          text={t('socialShop.recharge')}
          onPress={() => router.push(SHOP_SECTIONS.recharge.href)}
        />
      </PointsPanel>
      <View style={shopStyles.grid}>
        {config?.catalog.map((product) => (
          <ProductTile
            key={product.id}
            productId={product.id}
            name={productName(product.id, t)}
            note={priceOf(product)}
            onPress={() => onChoose(product)}
          />
        ))}
      </View>
      <ShopLinks sections={['inventory', 'invitation', 'ledger', 'wallet']} />
    </>
  );
}
