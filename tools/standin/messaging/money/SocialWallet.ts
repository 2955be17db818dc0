/*
 * Keeps one person's balances and the list of movements that led to them, in bigint units of each
 * asset. A booking adds its signed changes to the available and locked parts and puts a readable
 * entry in front of the list. Amounts become decimal text only on the way out, in entries and in
 * the description. Entry ids come from one counter that all wallets in the process share.
 */
import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { formatSocialWalletUnits } from '@/im/model/money/socialWalletUnits';

/** In the asset's smallest amounts. */
export type Movement = {
  /** People read it as it is. */
  kind: string;
  asset: SocialWalletAsset;
  /**
   * Signed: below zero takes money away. Locking 900 units is available -900 with locked 900, and
   * the sum of both parts stays the same.
   */
  available: bigint;
  locked?: bigint;
  /** The points that were bought with it. */
  topup?: { orderId: string; requestId: string; points: string };
};

export const ASSETS = Object.keys(SOCIAL_WALLET_ASSETS) as SocialWalletAsset[];

/**
 * Outside the class so that ids differ between people as well and rise in the order of booking.
 */
let lastActivity = 0;

/** What the service keeps for one person. */
export class SocialWallet {
  /** Which wallet may spend from it; null until it was opened. */
  spender: { address: string; addressId: number } | null = null;
  /** The newest first. */
  private readonly activities: object[] = [];
  private readonly balances = new Map<SocialWalletAsset, { available: bigint; locked: bigint }>();

  available(asset: SocialWalletAsset): bigint {
    return this.balanceOf(asset).available;
  }

  /**
   * Adds what it is given without comparing it to the balance, so callers have to check first that
   * there is enough.
   */
  book({ kind, asset, available, locked = 0n, topup }: Movement, at: number): void {
    const balance = this.balanceOf(asset);
    this.balances.set(asset, {
      available: balance.available + available,
      locked: balance.locked + locked,
    });
    lastActivity += 1;
    this.activities.unshift({
      id: String(lastActivity),
      asset,
      kind,
      amount: formatSocialWalletUnits(magnitude(available || locked), asset),
      createdAt: new Date(at).toISOString(),
      availableChange: formatChange(available, asset),
      lockedChange: formatChange(locked, asset),
      ...(topup && { businessType: 'shop_topup', ...topup }),
    });
  }

  list(): object[] {
    return this.activities;
  }

  describe() {
    return {
      chainId: 56,
      balances: ASSETS.map((asset) => {
        const { available, locked } = this.balanceOf(asset);
        return {
          asset,
          unit: SOCIAL_WALLET_ASSETS[asset].unit,
          available: formatSocialWalletUnits(available, asset),
          locked: formatSocialWalletUnits(locked, asset),
        };
      }),
      spendAddress: this.spender?.address ?? '',
      spendWalletAddressId: this.spender?.addressId ?? 0,
      withdrawalEnabled: false,
    };
  }

  private balanceOf(asset: SocialWalletAsset) {
    // The zero balance isn't stored; an asset enters the map with its first booking.
    return this.balances.get(asset) ?? { available: 0n, locked: 0n };
  }
}

function magnitude(units: bigint): bigint {
  return units < 0n ? -units : units;
}

function formatChange(units: bigint, asset: SocialWalletAsset): string {
  return `${units < 0n ? '-' : ''}${formatSocialWalletUnits(magnitude(units), asset)}`;
}
