import BigNumber from 'bignumber.js';
import type { MessageKey } from '@/ui/i18n/messageKeys';

interface HomeAssets {
  hasAccount: boolean;
  /** While the platform is closed, only what lies on chain counts. */
  isPlatformOpen: boolean;
  platform: { totalUSD: string; ticketPriceUnavailable: boolean } | null;
  /** Null until it was read. */
  onchainValue: number | null;
}

interface HomeTotals {
  /** In USD, like the others; null while a part of it is not known. */
  total: string | number | null;
  platformValue: string | null;
  onchainValue: number | null;
  /** Why the total is missing, or what it leaves out. */
  description?: MessageKey;
}

export function describeHomeTotals(assets: HomeAssets): HomeTotals {
  const { hasAccount, isPlatformOpen, platform } = assets;
  const onchainValue = hasAccount ? assets.onchainValue : null;
  if (!isPlatformOpen) return { total: onchainValue, platformValue: null, onchainValue };

  const platformValue = platform?.totalUSD ?? null;
  const isKnown = platformValue !== null && onchainValue !== null;
  return {
    total: isKnown ? new BigNumber(platformValue).plus(onchainValue).toFixed() : null,
    platformValue,
    onchainValue,
    description: describeGap(platform),
  };
}

function describeGap(platform: HomeAssets['platform']): MessageKey | undefined {
  if (!platform) return 'platformAccount.totalUnavailable';
  return platform.ticketPriceUnavailable ? 'platformAccount.ticketPriceUnavailable' : undefined;
}
