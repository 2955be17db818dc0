/*
 * Ties one deposit flow to the React component that shows it. The flow is created once and
 * outlives renders, while the request, authorization, recovery and task queue it works with are
 * handed to it anew after each one. Its store drives the returned state, which also decides
 * whether earlier deposits are reported.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { useTaskManager } from '@/payments/sent/useTaskManager';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import type { PelvastraDepositRequest } from '../session/types';
import type { StockSelection } from '../session/useStockSelection';
import { createDepositFlow, type DepositPorts } from './createDepositFlow';
import { useEarlierDepositReports } from './useEarlierDepositReports';

export interface DepositProps {
  request: PelvastraDepositRequest;
  userId: string;
  baseUrl: string;
  selection: StockSelection;
}

/** The deposit that the stock page has asked for, with the dialogs that it may open. */
export function useDepositFlow({ request, userId, baseUrl, selection }: DepositProps) {
  const recovery = useEvmSendRecovery();
  const { enqueueTask } = useTaskManager();
  const authorization = useWalletAuthorization({
    userId,
    requireCurrent: request.requireCurrent,
  });
  const ports: DepositPorts = {
    request,
    authorization,
    recovery,
    enqueueTask,
  };
  // The initializer runs for the first render only, so later ports reach the flow through connect.
  const [flow] = useState(() => createDepositFlow(ports));
  // No dependency list on purpose: it runs after every commit, and before the effect below, so
  // load starts with the current ports.
  useLayoutEffect(() => flow.connect(ports));
  useEffect(() => {
    if (request.displayed()) void flow.load();
    return flow.leave;
  }, [flow, request]);
  const state = useStore(flow.store);
  // Once it has sent a deposit itself, the sheet tells of that one.
  useEarlierDepositReports({ isOpen: !state.txHash, selection, baseUrl, userId });
  return { flow, state, recovery, authorization };
}
