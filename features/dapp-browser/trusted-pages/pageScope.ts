import { type RefObject, useLayoutEffect, useRef } from 'react';
import type { Network } from '@/config/network';
import { createBridgeError } from '../scripts/bridgeError';

/** What a page's request was made under. */
export interface PageScope {
  /** Of the selected account; "" without one. */
  address: string;
  url: string;
  trusted: boolean;
  network: Network | null;
}

/** One record for as long as nothing of it changes; null once the view is closed. */
export function usePageScope(scope: PageScope): RefObject<PageScope | null> {
  const { address, url, trusted, network } = scope;
  const current = useRef<PageScope | null>(null);
  useLayoutEffect(() => {
    current.current = { address, url, trusted, network };
    return () => {
      current.current = null;
    };
  }, [address, url, trusted, network]);
  return current;
}

/** For what was read while the page waited. */
export function requireSameWallet({
  scope,
  getScope,
}: {
  scope: PageScope;
  getScope: () => PageScope | null;
}): void {
  const now = getScope();
  if (now?.address !== scope.address || now.url !== scope.url) {
    throw createBridgeError('钱包或页面已切换，请重新读取', 4100);
  }
}

export const scopeChanged = () => createBridgeError('MARUDO_MINING_SCOPE_CHANGED', 4100);
