/*
 * Connects a purchase store to React and fills in what a submit needs from the current funds:
 * owner, address, token, and a check that the purchase may still go on. Phase and error come from
 * the store, so a change there renders the caller again. Failures of the purchase are reported
 * here unless they lead to a renewed session.
 */
import { useState } from 'react';
import { useStore } from 'zustand';
import { captureError } from '@/api/log/captureError';
import { isAuthError } from '@/api/wallet-core/errors';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { appState } from '@/platform/app-state/appState';
import { createTicketPackagePurchase } from './createTicketPackagePurchase';
import type { RegularPackageKind, TicketPackagePurchaseReceipt } from './packageRecords';

interface TicketPackagePurchaseOptions {
  funds: TicketFunds;
  onPurchased: (receipt: TicketPackagePurchaseReceipt) => void;
  /** Reads balance and packages again. */
  refresh: () => Promise<void>;
}

/** The purchase of the confirmation that is open; `reset` begins another one. */
export function useTicketPackagePurchase(options: TicketPackagePurchaseOptions) {
  const { funds, onPurchased, refresh } = options;
  // The function is passed, not called, so React creates one purchase at mount and keeps it
  // through later renders.
  const [purchase] = useState(createTicketPackagePurchase);
  const { phase, error } = useStore(purchase.store);
  return {
    phase,
    error,
    busy: phase === 'submitting',
    reset: purchase.reset,
    submit: (kind: RegularPackageKind) => {
      const { baseUrl, scopeKey, session, scopeForCurrent } = funds;
      // Without a session the submit ends silently: the phase and error stay as they were.
      if (!session) return;
      const { accessToken, userId, address } = session;
      const scope = scopeForCurrent();
      // The owner is a JSON array, which keeps its parts apart, and the address is in lower case
      // so that its spelling doesn't make another owner.
      void purchase.submit(kind, {
        owner: JSON.stringify([baseUrl, userId, address.toLowerCase(), scopeKey]),
        baseUrl,
        accessToken,
        requireCurrent: () => {
          scope.requireCurrent();
          // An app that isn't in front counts as no longer current, even if the funds are
          // unchanged.
          if (appState.current() !== 'active') throw new Error('Ticket package purchase disposed');
        },
        onError: (failure) => {
          // A refused session that can be renewed isn't logged; if the renewal returns false, the
          // failure is logged like others.
          if (isAuthError(failure) && renewRefusedSession(funds)) return;
          captureError(failure, { module: 'ticket', action: 'buyPackage' });
        },
        onPurchased,
        refresh,
      });
    },
  };
}
