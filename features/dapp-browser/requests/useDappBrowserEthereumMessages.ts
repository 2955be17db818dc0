import { useLayoutEffect, useState } from 'react';
import { useTaskManager } from '@/payments/sent/useTaskManager';
import { createEthereumGate, type EthereumGateInput } from './ethereumGate';

/** Answers the wallet requests of the pages that one browser screen shows. */
export function useDappBrowserEthereumMessages(input: Omit<EthereumGateInput, 'enqueueTask'>) {
  const { enqueueTask } = useTaskManager();
  const [gate] = useState(() => createEthereumGate({ ...input, enqueueTask }));
  useLayoutEffect(() => gate.update({ ...input, enqueueTask }));
  return { handleEthereumMethod: gate.handleEthereumMethod };
}
