import { useLayoutEffect, useRef } from 'react';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { type DappSendInput, guardDappSend } from './guardDappSend';

/** The way that every transaction of a page takes; the view shows the dialogs of `recovery`. */
export function useDappSendRecovery(input: DappSendInput) {
  const recovery = useEvmSendRecovery();
  const { beforeSend } = recovery;
  const latest = useRef(input);
  useLayoutEffect(() => {
    latest.current = input;
  });
  const send = <Result>(task: (requireCurrent: () => void) => Promise<Result>) =>
    guardDappSend({ readInput: () => latest.current, beforeSend }, task);
  return { recovery, send };
}
