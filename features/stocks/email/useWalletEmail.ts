/*
 * Reads which e-mail the selected wallet has, at the start and when the app becomes active again,
 * and lets the user prove ownership of the wallet and then reads anew. Each reading carries its
 * own token, so an overtaken one changes nothing. All of it holds for the selection found at the
 * first render: after a change of wallet, account, network or API address, requireCurrent throws.
 */
import { useEffect, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { getAppApiBaseUrl } from '@/config/environment';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import { verifyPelvastraWalletOwnership } from '../launch/walletOwnership';
import { readWalletEmailState, type WalletEmailState } from './readWalletEmailState';

type PageState = WalletEmailState | { status: 'loading' | 'error' };

interface WalletEmailProps {
  /** Of the selected account; "" without one. */
  address: string;
  baseUrl: string;
  userId: string;
}

/** Which email is bound to the selected wallet. For one selection: another one starts afresh. */
export function useWalletEmail({ address, baseUrl, userId }: WalletEmailProps) {
  const [state, setState] = useState<PageState>({ status: 'loading' });
  const [hasFailed, setHasFailed] = useState(false);
  // Read once at the first render; requireCurrent compares later selections with it, so the
  // component must be mounted anew for another one.
  const [selection] = useState(readSelection);
  const isShown = useRef(false);
  const lastLoad = useRef<symbol>(undefined);
  const isActive = useIsAppActive();
  const requireCurrent = () => {
    const isCurrent =
      isShown.current && getAppApiBaseUrl() === baseUrl && readSelection() === selection;
    if (!isCurrent) throw selectionChanged();
  };
  const authorization = useWalletAuthorization({ userId, requireCurrent });

  const load = async () => {
    const own = Symbol('load');
    lastLoad.current = own;
    try {
      const next = await readWalletEmailState(address, baseUrl, () => {
        requireCurrent();
        // Makes an overtaken reading fail at its next check.
        if (lastLoad.current !== own) throw selectionChanged();
      });
      if (lastLoad.current === own) setState((held) => (isSame(held, next) ? held : next));
    } catch (error) {
      // An overtaken reading fails through its own check, which is no error to report or show.
      if (lastLoad.current !== own || !isShown.current) return;
      captureError(error, { operation: 'wallet_email_state' });
      // A form that is being filled in stays: its own request will tell.
      setState((held) => (held.status === 'unbound' ? held : { status: 'error' }));
    }
  };

  // Stands before the loading effect, because effects run in order and requireCurrent throws until
  // isShown is true.
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
      lastLoad.current = undefined;
    };
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each return to the app reads it anew.
  useEffect(() => {
    if (isActive) void load();
  }, [isActive]);

  return {
    state,
    hasFailed,
    authorization,
    requireCurrent,
    // Dropping the held state first lets the new answer in even if it is the same form, and lets a
    // failure show as an error.
    load: () => {
      setState({ status: 'loading' });
      void load();
    },
    verifyWallet: async () => {
      setHasFailed(false);
      try {
        const scope = authorization.scopeForCurrent();
        const { authenticate } = authorization;
        await verifyPelvastraWalletOwnership({ baseUrl, scope, authenticate });
        setState({ status: 'loading' });
        // Handles its own errors, so the catch below and hasFailed stand for the steps before it.
        await load();
      } catch (error) {
        if (!isShown.current) return;
        captureError(error, { operation: 'wallet_email_ownership' });
        setHasFailed(true);
      }
    },
  };
}

export type WalletEmail = ReturnType<typeof useWalletEmail>;

/** The same answer must not replace a form that is half filled in. */
function isSame(held: PageState, next: WalletEmailState): boolean {
  // Owners are compared by identity, so another owner object brings a new form; a changed order of
  // domains does too.
  return (
    held.status === 'unbound' &&
    next.status === 'unbound' &&
    held.scope.owner === next.scope.owner &&
    held.scope.walletAddressId === next.scope.walletAddressId &&
    held.scope.allowedDomains.join() === next.scope.allowedDomains.join()
  );
}

function readSelection(): string {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = getWalletSessionSnapshot();
  return JSON.stringify([selectedWalletId, selectedAccountId, selectedNetwork]);
}

function selectionChanged(): Error {
  return new Error('WALLET_EMAIL_SELECTION_CHANGED');
}
