import { useLayoutEffect, useRef } from 'react';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { type DappSendInput, type DappSendTask, guardDappSend } from './guardDappSend';

/** The way that every transaction of a page takes; the view shows the dialogs of `recovery`. */
export function useDappSendRecovery(input: Omit<DappSendInput, 'documents'>) {
  const recovery = useEvmSendRecovery();
  const { beforeSend, cancel } = recovery;
  const latest = useRef(input);
  const documents = useRef(0);
  useLayoutEffect(() => {
    latest.current = input;
  });
  const send = <Result>(task: DappSendTask<Result>) =>
    guardDappSend(
      {
        readInput: () => ({ ...latest.current, documents: documents.current }),
        beforeSend,
      },
      task,
    );
  const endSends = () => {
    documents.current += 1;
    // Its question would hold the address up for the next document.
    cancel();
  };
  return { recovery, send, endSends };
}
