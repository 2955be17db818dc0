/*
 * Decides which stock page the current wallet gets: a retained one, or a new one keyed by the
 * current selection. Once retain has stored a page with its account uid, selecting another entry
 * with the same address keeps that page and marks it as switching. While the mode is shown, the
 * service is then asked for the uid again. A match moves the record to the new selection, while a
 * mismatch or failure drops it, which changes mountKey.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { WalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { requestPelvastraSessionIdentity } from '../launch/launchApi';
import { isAppUsable, isSelectedStockWallet, selectionChanged } from './stockScope';
import type { StockSelection } from './useStockSelection';

interface RetainedPage {
  mountKey: string;
  selection: StockSelection;
  scopeKey: string;
  externalUid: string;
}

interface Scope {
  selection: StockSelection;
  baseUrl: string;
  owner: WalletCoreSessionOwner;
  canAccess: () => boolean;
  /** The user looks at the mode. */
  isShown: boolean;
}

/**
 * Which page the current wallet gets. One that has signed in stays when the user selects another
 * entry of the same address, once the service has named the same stock account for it.
 */
export function useRetainedPage({ selection, baseUrl, owner, canAccess, isShown }: Scope) {
  const [retained, setRetained] = useState<RetainedPage | null>(null);
  // A new base URL or owner generation changes this key, so a page retained under the old one no
  // longer counts.
  const scopeKey = JSON.stringify([baseUrl, owner.generation]);
  const currentKey = JSON.stringify([scopeKey, selection]);

  const isOfUse =
    retained?.scopeKey === scopeKey && isSameHex(retained.selection.address, selection.address);
  // Setting state during render makes React render again at once; the guard ends the loop, since
  // retained is null the next time.
  if (retained && !isOfUse) setRetained(null);
  const page = isOfUse ? retained : null;
  const isSwitching = page !== null && !isSameSelection(page.selection, selection);

  const checkIdentity = useEffectEvent(async (page: RetainedPage, signal: AbortSignal) => {
    const requireCurrent = () => {
      const isCurrent =
        !signal.aborted &&
        isAppUsable() &&
        isSelectedStockWallet(selection) &&
        getAppApiBaseUrl() === baseUrl &&
        canAccess();
      if (!isCurrent) throw selectionChanged();
    };
    const { address } = selection;
    const request = { address, baseUrl, requireCurrent };
    // A failed request becomes undefined, which never equals the stored uid, so the page is
    // dropped rather than kept unchecked.
    const externalUid = await requestPelvastraSessionIdentity(request).catch(() => undefined);
    if (signal.aborted) return;
    const isSameAccount = externalUid === page.externalUid;
    // Compares by object identity: if another record was retained or discarded during the request,
    // this answer leaves it alone.
    setRetained((known) =>
      known !== page ? known : isSameAccount ? { ...page, selection } : null,
    );
  });
  const needsCheck = isSwitching && isShown;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each selection is checked anew.
  useEffect(() => {
    if (!needsCheck || !page) return;
    const abort = new AbortController();
    void checkIdentity(page, abort.signal);
    return () => abort.abort();
  }, [needsCheck, page, currentKey]);

  // With a page retained under entry A, selecting entry B of the same address still gives A's key;
  // if the check fails, B's own key takes over.
  const mountKey = page?.mountKey ?? currentKey;
  return {
    mountKey,
    isSwitching,
    selection: page?.selection ?? selection,
    retain: (externalUid: string) => setRetained({ mountKey, selection, scopeKey, externalUid }),
    // A discard held over from an earlier page can't remove the record of a newer one, because the
    // keys differ.
    discard: () => setRetained((known) => (known?.mountKey === mountKey ? null : known)),
  };
}

function isSameSelection(a: StockSelection, b: StockSelection): boolean {
  return a.walletId === b.walletId && a.selectedAccountId === b.selectedAccountId;
}
