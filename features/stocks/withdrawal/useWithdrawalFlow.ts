/*
 * Ties one withdrawal flow to the life of a component: it loads on mount, polls while a withdrawal
 * is pending, and leaves on unmount. The flow is made once and keeps its own store, while each
 * render hands it the current ports.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import type { PelvastraWithdrawalRequest } from '../session/types';
import { createWithdrawalFlow } from './createWithdrawalFlow';
import { stockWithdrawalOutcome } from './withdrawalRecords';

export interface WithdrawalProps {
  request: PelvastraWithdrawalRequest;
  userId: string;
  baseUrl: string;
}

const POLL_MS = 15_000;
const MAX_ATTEMPTS = 5;

/** The withdrawal that the stock page has asked for. */
export function useWithdrawalFlow({ request, baseUrl, userId }: WithdrawalProps) {
  const authorization = useWalletAuthorization({
    userId,
    requireCurrent: request.requireCurrent,
    maxCredentialAttempts: MAX_ATTEMPTS,
  });
  const ports = { request, baseUrl, authorization };
  const [flow] = useState(() => createWithdrawalFlow(ports));
  const state = useStore(flow.store);
  // Without a dependency list this runs after each render, and before the effects below, so that
  // loading and polling start with the current ports.
  useLayoutEffect(() => flow.connect(ports));
  useEffect(() => {
    void flow.load();
    return flow.leave;
  }, [flow]);

  const { activeTerms, order } = state;
  const isEnded = order !== null && stockWithdrawalOutcome(order) !== 'pending';
  const followed = isEnded ? undefined : activeTerms?.partnerRequestNo;
  // It depends on the request number, not on the order, so a new status doesn't restart the timer.
  // Once the order has ended the number becomes undefined and the cleanup stops the polling.
  useEffect(() => {
    if (!followed) return;
    void flow.poll();
    const timer = setInterval(flow.poll, POLL_MS);
    return () => clearInterval(timer);
  }, [flow, followed]);
  return { flow, state, authorization, isEnded };
}
