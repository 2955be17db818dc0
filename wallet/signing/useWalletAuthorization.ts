import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { appState } from '@/platform/app-state/appState';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { type AuthorizationOptions, buildScopeKey, findSigner } from './authorizationScope';
import { createWalletAuthorization } from './walletAuthorization';

/** A screen's way to the selected account's key; the screen shows the sheet for PIN or password. */
export function useWalletAuthorization(options: AuthorizationOptions) {
  const input = { ...options, selection: useSelectedAccount() };
  const [authorization] = useState(() => createWalletAuthorization(input));
  const { scopeForCurrent, authenticate, submitCredential, cancel } = authorization;
  const state = useStore(authorization.state);
  const scopeKey = buildScopeKey(input);

  useLayoutEffect(() => authorization.update(input));
  // Before the caller's own effects: they may start anew for the new scope.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another scope ends what is running.
  useLayoutEffect(() => cancel, [cancel, scopeKey]);
  useEffect(
    () =>
      appState.subscribe((status) => {
        if (status !== 'active') cancel();
      }),
    [cancel],
  );

  return {
    ...state,
    address: findSigner(input.selection)?.address.toLowerCase() ?? '',
    scopeKey,
    scopeForCurrent,
    authenticate,
    submitCredential,
    cancel,
  };
}
