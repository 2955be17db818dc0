import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { useTaskManager } from '@/payments/sent/useTaskManager';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import type { PelvastraDepositRequest } from '../session/types';
import { createDepositFlow, type DepositPorts } from './createDepositFlow';

export interface DepositProps {
  request: PelvastraDepositRequest;
  userId: string;
  baseUrl: string;
}

/** The deposit that the stock page has asked for, with the dialogs that it may open. */
export function useDepositFlow({ request, userId }: DepositProps) {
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
  const [flow] = useState(() => createDepositFlow(ports));
  useLayoutEffect(() => flow.connect(ports));
  useEffect(() => {
    if (request.displayed()) void flow.load();
    return flow.leave;
  }, [flow, request]);
  return { flow, state: useStore(flow.store), recovery, authorization };
}
