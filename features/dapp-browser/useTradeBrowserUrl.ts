/*
 * Puts the selected account into the `address` parameter of the configured trade page.
 */
import { getGoldActivityBaseUrl } from '@/api/activity/activityUrls';
import { parseUrl } from '@/config/parseUrl';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useAppStore } from '@/wallet/store/appStore';

/** The trade page, opened for the selected account; "" where the build has none. */
export function useTradeBrowserUrl(): { selectedAddress?: string; tradeUri: string } {
  const selectedAddress = useSelectedAccount().selectedAccount?.address;
  const base = useAppStore(getGoldActivityBaseUrl);
  return { selectedAddress, tradeUri: withAddress(base, selectedAddress) };
}

function withAddress(base: string, address: string | undefined): string {
  const url = parseUrl(base);
  if (!url) {
    // A base that doesn't parse is extended as text: one ending in `?x=1` gets `&address=...`, one
    // without a query `?address=...`.
    if (!base || !address) return base;
    return `${base}${base.includes('?') ? '&' : '?'}address=${encodeURIComponent(address)}`;
  }
  // `set` replaces an address that the base already carries; without an account it is removed.
  if (address) url.searchParams.set('address', address);
  else url.searchParams.delete('address');
  return url.href;
}
