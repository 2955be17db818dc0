/*
 * Holds the route and title key of each shop section, and decides from the user's capabilities
 * whether a section is open.
 */
import type { Href } from 'expo-router';
import type { ImCapabilities } from '@/im/requests/capabilityRecord';

export type ShopSectionName =
  'shop' | 'inventory' | 'invitation' | 'ledger' | 'recharge' | 'wallet';

/**
 * A section name without an entry here fails to compile, and the literal title keys stay known to
 * the type checker.
 */
export const SHOP_SECTIONS = {
  shop: { href: '/im/social/shop', titleKey: 'socialShop.shop' },
  inventory: { href: '/im/social/shop-inventory', titleKey: 'socialShop.inventory' },
  invitation: { href: '/im/social/shop-invitation', titleKey: 'socialShop.invitation' },
  ledger: { href: '/im/social/shop-ledger', titleKey: 'socialShop.ledger' },
  recharge: { href: '/im/social/shop-recharge', titleKey: 'socialShop.recharge' },
  wallet: { href: '/im/social/shop-wallet', titleKey: 'socialShop.wallet' },
} as const satisfies Record<ShopSectionName, { href: Href; titleKey: string }>;

export function isShopSectionOpen(
  section: ShopSectionName,
  { shop, wallet, paidInvitation }: Pick<ImCapabilities, 'shop' | 'wallet' | 'paidInvitation'>,
): boolean {
  // Each section needs shop; invitation and wallet need one capability more. With shop alone,
  // ledger is open and wallet is closed.
  if (section === 'invitation') return shop && paidInvitation;
  return shop && (section !== 'wallet' || wallet);
}
