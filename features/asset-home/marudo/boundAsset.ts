import { isRecord } from '@/api/isRecord';
import { formatAssetListBalance } from '@/ui/format/formatAmount';
import { isPiAddress } from '@/wallet/pi/address';

export interface MarudoBoundAsset {
  /** Empty while the Pi account has no recipient. */
  address: string;
  /** Null when the service has no balance for the recipient. */
  balance: string | null;
  asset: { testAsset: boolean; networkName: string };
}

/** The sign-in belongs to another Pi account than the selected one. */
export class MarudoAssetOwnerMismatch extends Error {}

/** The answer came for an account or environment that is no longer shown. */
export class MarudoAssetScopeChanged extends Error {}

export function isPiMiningAddress(address: string): boolean {
  return isPiAddress(address);
}

export function parseMarudoBoundAsset(value: unknown, piAddress: string): MarudoBoundAsset {
  if (!isRecord(value) || !isRecord(value.asset)) throw new Error('MARUDO_ASSET_INVALID');
  const { piAddress: owner, address, balance, asset } = value;
  if (typeof owner !== 'string') throw new Error('MARUDO_ASSET_INVALID');
  if (owner !== piAddress) throw new MarudoAssetOwnerMismatch();
  const isBalance =
    balance == null || (typeof balance === 'string' && /^\d+(\.\d+)?$/.test(balance));
  if (!isBalance || (address != null && typeof address !== 'string')) {
    throw new Error('MARUDO_ASSET_INVALID');
  }
  return {
    address: address ?? '',
    balance: balance ?? null,
    asset: {
      testAsset: asset.testAsset === true,
      networkName: typeof asset.networkName === 'string' ? asset.networkName : '',
    },
  };
}

export function formatMarudoBoundBalance(balance: string | null): string {
  return formatAssetListBalance(balance);
}
