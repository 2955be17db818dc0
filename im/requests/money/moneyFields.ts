/*
 * Small checks that the parsers of money answers share: whole numbers, amounts, complete lists of
 * assets, and which asset a record speaks of. They compare what the service says with the app's
 * own table of assets, and a mismatch in unit or decimals means that no asset is recognised.
 */
import {
  isSocialWalletAsset,
  requireSocialWalletAssetDefinition,
  SOCIAL_WALLET_ASSETS,
  type SocialWalletAsset,
} from '@/im/model/money/socialWalletPolicy';
import { parseSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import type { ImRecord } from '../answers';

const ASSET_COUNT = Object.keys(SOCIAL_WALLET_ASSETS).length;

export function areDistinct(values: readonly unknown[]): boolean {
  return new Set(values).size === values.length;
}

export function isEachAsset(assets: readonly SocialWalletAsset[]): boolean {
  // The entries are known assets by type, so the right count without repeats means that each is
  // there exactly once.
  return assets.length === ASSET_COUNT && areDistinct(assets);
}

export function isWhole(value: unknown): value is number {
  // Refuses 1.5, the text '3' and numbers beyond 2^53 - 1, but lets zero and negative numbers
  // pass.
  return Number.isSafeInteger(value);
}

export function isAmountOf(asset: SocialWalletAsset): (value: unknown) => value is string {
  // Amounts have to be text; a number fails even where its value would fit. The asset decides
  // which texts can be parsed.
  return (value): value is string =>
    typeof value === 'string' && parseSocialWalletUnits(value, asset) !== undefined;
}

/** The asset of a record that counts it as this app does. */
export function readAsset({ asset, unit }: ImRecord): SocialWalletAsset | undefined {
  const isKnown = isSocialWalletAsset(asset) && SOCIAL_WALLET_ASSETS[asset].unit === unit;
  return isKnown ? asset : undefined;
}

/** The asset that a configuration describes; undefined where it leaves something out. */
export function readDescribedAsset(record: ImRecord): SocialWalletAsset | undefined {
  const { packetDecimals, chainDecimals } = requireSocialWalletAssetDefinition(record);
  // The asset may stand under either name; `symbol` counts only where `asset` is null or
  // undefined.
  const asset = record.asset ?? record.symbol;
  // Both decimals must match the app's own, or amounts would be read at the wrong scale. This
  // local flag hides the function of the same name.
  const isWhole = record.scale === packetDecimals && record.chainDecimals === chainDecimals;
  return isWhole && isSocialWalletAsset(asset) ? asset : undefined;
}
