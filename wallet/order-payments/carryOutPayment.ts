import { createStore } from 'zustand/vanilla';
import { getAppApiBaseUrl } from '@/config/environment';
import { appState } from '@/platform/app-state/appState';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';

/** For whom a payment is made. */
export interface PayerScope {
  /** Throws once the payer, or the page that asks, has moved on. */
  requireCurrent: () => void;
  /** Of `watchPayer`: throws only once the payer has. */
  requirePayer: () => void;
}

/** Reads the order again, if the app was out of sight since it was last read. */
export type AfterAbsence = (readOrder: () => Promise<void>) => Promise<void>;

/** The orders whose payments are being sent, whether or not a page shows it. */
export const paymentsBeingSent = createStore<ReadonlySet<string>>(() => new Set());

/** Remembers who pays: taken before the signature, it holds until the payment has left. */
export function watchPayer(): () => void {
  const describe = () => {
    const { selectedWalletId, selectedAccountId } = getWalletSessionSnapshot();
    return JSON.stringify([getAppApiBaseUrl(), selectedWalletId, selectedAccountId]);
  };
  const payer = describe();
  return () => {
    if (describe() !== payer) throw new Error('PAYMENT_PAYER_CHANGED');
  };
}

/**
 * Binds, sends and records a payment that is signed and stored. Its owner has agreed to it: from here
 * on it goes its way, also when the page is left or another app is in front. `orderNo` is how pages
 * find it among those being sent.
 */
export async function carryOutPayment<Scope extends PayerScope, Result>(
  orderNo: string,
  scope: Scope,
  carryOut: (scope: Scope, afterAbsence: AfterAbsence) => Promise<Result>,
): Promise<Result> {
  let wasAway = appState.current() !== 'active';
  const endWatch = appState.subscribe(() => {
    wasAway = true;
  });
  // A phone may hold the app up for hours, also during the answer.
  const afterAbsence: AfterAbsence = async (readOrder) => {
    while (wasAway) {
      wasAway = false;
      await readOrder();
    }
  };
  paymentsBeingSent.setState((known) => new Set(known).add(orderNo), true);
  try {
    return await carryOut({ ...scope, requireCurrent: scope.requirePayer }, afterAbsence);
  } finally {
    endWatch();
    paymentsBeingSent.setState((known) => new Set([...known].filter((no) => no !== orderNo)), true);
  }
}
