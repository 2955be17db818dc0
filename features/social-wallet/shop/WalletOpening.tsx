import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopAction } from './ShopAction';
import type { SocialShop } from './SocialShop';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';

/** For whom no account may spend from the social wallet yet. */
export function WalletOpening({ shop, state }: { shop: SocialShop; state: SocialShopState }) {
  const t = useT();
  return (
    <View style={shopStyles.panel}>
      <Text style={shopTexts.subtitle}>{t('socialShop.openWalletHint')}</Text>
      <ShopAction
        text={t('socialShop.openWallet')}
        loading={state.busy}
        onPress={shop.openWallet}
      />
    </View>
  );
}
