import { router } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import type { ShopConfig } from '@/im/model/money/shopRecords';
import {
  isSocialWalletAsset,
  SOCIAL_WALLET_ASSETS,
  type SocialWalletAsset,
} from '@/im/model/money/socialWalletPolicy';
import { parseSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { PointsPanel } from './PointsPanel';
import { ShopAction } from './ShopAction';
import { ShopChoice } from './ShopChoice';
import { ShopLinks } from './ShopLinks';
import { ShopRow } from './ShopRow';
import type { SocialShop } from './SocialShop';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';
import { TopupReceipt } from './TopupReceipt';
import { topupCost } from './topupCost';
import { WalletOpening } from './WalletOpening';

interface RechargeSectionProps {
  shop: SocialShop;
  state: SocialShopState;
}

/** Buys points with what the social wallet holds. */
export function RechargeSection({ shop, state }: RechargeSectionProps) {
  const t = useT();
  const { config, wallet, points, completed } = state;
  return (
    <>
      {completed?.operation === 'topup' ? (
        <TopupReceipt key={completed.id} order={completed} />
      ) : null}
      <PointsPanel points={points} />
      {wallet && !wallet.spendAddress ? <WalletOpening shop={shop} state={state} /> : null}
      {config && !(config.topupsEnabled && wallet) ? (
        <View style={shopStyles.panel}>
          <Text style={shopTexts.subtitle}>{t('socialShop.topupsClosed')}</Text>
        </View>
      ) : null}
      {config?.topupsEnabled && wallet?.spendAddress ? (
        <TopupForm config={config} shop={shop} state={state} />
      ) : null}
      <ShopLinks sections={['wallet', 'ledger']} />
    </>
  );
}

function TopupForm({ config, shop, state }: RechargeSectionProps & { config: ShopConfig }) {
  const t = useT();
  const { wallet, busy, pending, ready } = state;
  const [asset, setAsset] = useState<SocialWalletAsset>('USDT');
  const [tier, setTier] = useState<string>();
  const costOf = (points: string) => topupCost(points, config.ratios[asset], asset);
  const tiers = config.tiers.filter(costOf);
  const chosen = tier !== undefined && tiers.includes(tier) ? tier : tiers[0];
  const balance = wallet?.balances.find((each) => each.asset === asset)?.available;
  const unitsOf = (amount = '') => parseSocialWalletUnits(amount, asset) ?? 0n;
  const isShort = chosen !== undefined && unitsOf(balance) < unitsOf(costOf(chosen));
  return (
    <View style={shopStyles.panel}>
      <Text style={shopTexts.heading}>{t('socialShop.payWith')}</Text>
      <ShopChoice
        label={t('socialShop.payWith')}
        options={Object.keys(SOCIAL_WALLET_ASSETS).map((value) => ({ value, text: value }))}
        selected={asset}
        onSelect={(value) => isSocialWalletAsset(value) && setAsset(value)}
      />
      <ShopRow label={t('socialShop.walletBalance')} value={`${balance ?? '—'} ${asset}`} />
      <Text style={shopTexts.heading}>{t('socialShop.chooseTier')}</Text>
      <ShopChoice
        label={t('socialShop.chooseTier')}
        options={tiers.map((value) => ({
          value,
          text: t('socialShop.price', { points: value }),
          note: `${costOf(value)} ${asset}`,
        }))}
        selected={chosen}
        onSelect={setTier}
      />
      {isShort ? (
        <>
          <Text style={shopTexts.subtitle}>{t('socialShop.insufficientToken')}</Text>
          <ShopAction
            text={t('socialShop.walletRecords')}
            onPress={() => router.push('/im/red-packets?action=wallet')}
          />
        </>
      ) : null}
      {chosen === undefined || isShort ? null : (
        <ShopAction
          text={t('socialShop.payAmount', { amount: `${costOf(chosen)} ${asset}` })}
          disabled={pending !== undefined}
          loading={busy || !ready}
          onPress={() => shop.topup(asset, chosen)}
        />
      )}
    </View>
  );
}
