import { router } from 'expo-router';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopLink, ShopLinks } from './ShopLinks';
import { ShopRow } from './ShopRow';
import type { SocialShop } from './SocialShop';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';
import { WalletOpening } from './WalletOpening';

/** What the social wallet holds, and what it is for. */
export function WalletSection({ shop, state }: { shop: SocialShop; state: SocialShopState }) {
  const t = useT();
  const { wallet } = state;
  return (
    <>
      {wallet?.spendAddress ? (
        <View style={shopStyles.panel}>
          <Text style={shopTexts.heading}>{t('socialShop.walletBalance')}</Text>
          {wallet.balances.map(({ asset, available }) => (
            <ShopRow key={asset} label={asset} value={available} />
          ))}
          <Text style={shopTexts.heading}>{t('socialShop.lockedBalance')}</Text>
          {wallet.balances.map(({ asset, locked }) => (
            <ShopRow key={asset} label={asset} value={locked} />
          ))}
          <Text style={shopTexts.subtitle}>{t('socialShop.spendAddress')}</Text>
          <Text selectable style={shopTexts.text}>
            {wallet.spendAddress}
          </Text>
        </View>
      ) : null}
      {wallet && !wallet.spendAddress ? <WalletOpening shop={shop} state={state} /> : null}
      <View style={shopStyles.links}>
        <ShopLink
          text={t('socialShop.walletRecords')}
          onPress={() => router.push('/im/red-packets?action=wallet')}
        />
      </View>
      <ShopLinks sections={['shop', 'recharge', 'inventory', 'invitation', 'ledger']} />
    </>
  );
}
