import { useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { getAppApiBaseUrl } from '@/config/environment';
import { useEnvironmentValue } from '@/frame/app-config/useEnvironmentValue';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import type { WalletSelection } from '@/wallet/signing/authorizationScope';
import { createFundsController, type FundsState } from './funds/fundsController';
import { buildFundsScopeKey, findFundsSigner } from './funds/fundsSelection';
import { whileLive } from './funds/retainedSession';
import type { TicketFundsScope } from './funds/ticketFundsScope';

export interface TicketFundsSession {
  accessToken: string;
  userId: number;
  /** The wallet address that signed in. */
  address: string;
  expiresAt: string;
}

export type TicketFundsStatus =
  /** No wallet or account is selected. */
  'empty' | 'unsupported' | 'loading' | 'unsigned' | 'ready' | 'noFundsAccount' | 'unavailable';

/** All that work for the funds account needs. */
export interface TicketFunds {
  /** Null before the login and once it has expired. */
  session: TicketFundsSession | null;
  /** Whose data is shown; stays while the session is renewed. */
  userId: number | null;
  baseUrl: string;
  /** Changes with the environment, the wallet and the account. */
  scopeKey: string;
  /** Taken before each piece of work, and asked after each wait. */
  scopeForCurrent: () => TicketFundsScope;
  /** Drops the session and restores it. */
  refresh: () => Promise<void>;
}

export interface TicketFundsController extends TicketFunds {
  status: TicketFundsStatus;
  /** The selected account's, in lower case; "" without one. */
  address: string;
  login: () => void;
  cancelLogin: () => void;
  verifying: boolean;
  credentialModalOpen: boolean;
  credentialKind: 'pin' | 'password';
  credentialError: 'invalid' | 'failed' | 'serviceUnavailable' | null;
  submitCredential: (credential: string) => void;
}

/** The funds account of the selected wallet, for the screen that calls this. */
export function useTicketFundsSession(): TicketFundsController {
  const selection = useSelectedAccount();
  const { selectedWalletId, selectedAccountId } = useWalletSession();
  const baseUrl = useEnvironmentValue(getAppApiBaseUrl);
  const [controller] = useState(() => createFundsController(selection));
  const { store, select, enter, refresh, login, cancelLogin, submitCredential, scopeForCurrent } =
    controller;
  const scopeKey = buildFundsScopeKey(baseUrl, selection, selectedAccountId);
  const isSupported = findFundsSigner(selection) !== null;

  useLayoutEffect(() => select(selection), [select, selection]);
  useFocusedEffect(enter, `${isSupported} ${scopeKey}`);

  const state = useStore(store);
  const isOwn = isSupported && state.scopeKey === scopeKey;
  const session = useStore(store, (shown) => (isOwn ? whileLive(shown.session) : null));
  const areWalletsLoaded = selection.selectedWallet !== undefined || !selectedWalletId;
  return {
    status: areWalletsLoaded
      ? resolveStatus(selection, isSupported, isOwn ? state.phase : 'loading', session)
      : 'loading',
    session,
    userId: isOwn ? state.userId : null,
    baseUrl,
    address: selection.selectedAccount?.address.toLowerCase() ?? '',
    scopeKey,
    refresh,
    login,
    cancelLogin,
    verifying: isOwn && state.verifying,
    credentialModalOpen: isOwn && state.credentialModalOpen,
    credentialKind: state.credentialKind,
    credentialError: isOwn ? state.credentialError : null,
    submitCredential,
    scopeForCurrent,
  };
}

function resolveStatus(
  { selectedWallet, selectedAccount }: WalletSelection,
  isSupported: boolean,
  phase: FundsState['phase'],
  session: TicketFundsSession | null,
): TicketFundsStatus {
  if (!selectedWallet || !selectedAccount) return 'empty';
  if (!isSupported) return 'unsupported';
  return phase === 'ready' && !session ? 'unsigned' : phase;
}
