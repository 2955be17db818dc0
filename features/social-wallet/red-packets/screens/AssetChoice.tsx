/*
 * Offers the assets that listAssets gives for the network policy and marks the controller's
 * current one; ShopChoice hands back a plain value, so it is narrowed by isSocialWalletAsset
 * before setAsset gets it.
 */
import { isSocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { useT } from '@/ui/i18n/t';
import { ShopChoice } from '../../shop/ShopChoice';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { listAssets } from './listAssets';

/** What is paid with. */
export function AssetChoice({ controller }: { controller: ImRedPacketsController }) {
  const { asset, setAsset, networkPolicy } = controller;
  const t = useT();
  return (
    <ShopChoice
      label={t('social.redPacketAssetPicker')}
      options={listAssets(networkPolicy).map(({ asset: value, symbol: text }) => ({ value, text }))}
      selected={asset}
      onSelect={(value) => isSocialWalletAsset(value) && setAsset(value)}
    />
  );
}
