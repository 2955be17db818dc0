import { useEffect, useRef, useState } from 'react';
import { clock } from '@/platform/clock/clock';
import { signWalletOwnershipChallenge } from '@/wallet/signing/signWalletOwnershipChallenge';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import type { PelvastraAuthorizationRequest } from '../session/types';
import { type PendingAuthorization, requestStockAuthorization } from './requestStockAuthorization';

export interface OperationAuthorizationProps {
  request: PelvastraAuthorizationRequest;
  userId: string;
  baseUrl: string;
}

const MAX_ATTEMPTS = 5;

/** One operation from the page's request to the answer that it gets. */
export function useStockAuthorization({ request, userId, baseUrl }: OperationAuthorizationProps) {
  const authorization = useWalletAuthorization({
    userId,
    requireCurrent: request.requireCurrent,
    maxCredentialAttempts: MAX_ATTEMPTS,
  });
  const { scopeForCurrent, authenticate } = authorization;
  const [pending, setPending] = useState<PendingAuthorization | null>(null);
  const [isConfirmed, setConfirmed] = useState(false);
  const isSigning = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only another request is loaded anew.
  useEffect(() => {
    const stopped = new AbortController();
    const { signal } = stopped;
    let deadline: ReturnType<typeof setTimeout> | undefined;
    const load = async () => {
      const scope = scopeForCurrent();
      const requireCurrent = () => {
        if (signal.aborted) throw new Error('PELVASTRA_AUTHORIZATION_CANCELLED');
        scope.requireCurrent();
      };
      const { address } = scope;
      const access = { address, baseUrl, signal, requireCurrent };
      const loaded = await requestStockAuthorization(request, access);
      if (signal.aborted) return;
      setPending(loaded);
      deadline = setTimeout(() => request.finish('expired'), loaded.expiresAt - clock.now());
    };
    load().catch(() => {
      if (!signal.aborted) request.finish('unavailable');
    });
    return () => {
      stopped.abort();
      clearTimeout(deadline);
    };
  }, [request, baseUrl]);

  const confirm = async () => {
    if (!pending || isSigning.current) return;
    isSigning.current = true;
    setConfirmed(true);
    try {
      const scope = scopeForCurrent();
      const requireCurrent = () => {
        scope.requireCurrent();
        pending.requireCurrent();
      };
      requireCurrent();
      const signature = await authenticate((authentication) =>
        signWalletOwnershipChallenge({
          accountId: scope.accountId,
          walletId: scope.walletId,
          expectedAddress: scope.address,
          message: pending.message,
          authentication,
          requireCurrent,
        }),
      );
      requireCurrent();
      await pending.complete(signature);
      request.finish('authorized');
    } catch (error) {
      const isCancelled = error instanceof Error && error.message.endsWith('CANCELLED');
      request.finish(isCancelled ? 'cancelled' : 'failed');
    }
  };

  return {
    authorization,
    pending,
    isConfirmed,
    confirm,
    cancel: () => {
      authorization.cancel();
      request.finish('cancelled');
    },
  };
}
