/*
 * Connects a screen to a funds controller of its own and shapes the controller's state into what
 * the screen shows. The controller is told of each new selection, and its store drives the
 * rendering. The session, the user and the dialog flags count only while the store's scope key
 * equals the one computed from the current environment and selection, so those of the previous
 * wallet don't linger after a switch.
 */
import { useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { getAppApiBaseUrl } from '@/config/environment';
import { useEnvironmentValue } from '@/frame/app-config/useEnvironmentValue';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { useLookAgain } from '@/ui/navigation/useLookAgain';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import type { WalletSelection } from '@/wallet/signing/authorizationScope';
import { createFundsController, type FundsState } from './fundsController';
import { buildFundsScopeKey, findFundsSigner } from './fundsSelection';
import { whileLive } from './retainedSession';
import type { TicketFundsController, TicketFundsSession, TicketFundsStatus } from './ticketFunds';

/** The funds account of the selected wallet, for the screen that calls this. */
export function useTicketFundsSession(): TicketFundsController {
  const selection = useSelectedAccount();
  const { selectedWalletId, selectedAccountId } = useWalletSession();
  const baseUrl = useEnvironmentValue(getAppApiBaseUrl);
  // Made once for each mounted component; later selections reach it through `select`.
  const [controller] = useState(() => createFundsController(selection));
  const { store, select, enter, restore, refresh, login, cancelLogin } = controller;
  const { submitCredential, scopeForCurrent } = controller;
  const scopeKey = buildFundsScopeKey(baseUrl, selection, selectedAccountId);
  const isSupported = findFundsSigner(selection) !== null;

  // A layout effect, so the controller learns of the new selection before the screen is painted.
  useLayoutEffect(() => select(selection), [select, selection]);
  useFocusedEffect(enter, `${isSupported} ${scopeKey}`);

  const state = useStore(store);
  const isOwn = isSupported && state.scopeKey === scopeKey;
  useLookAgain(isOwn && state.phase === 'unavailable', restore);
  // The expiry is looked at on a render or a store change, not by a timer: until one of them
  // comes, a session that has just run out stays in the result.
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
  // Comes first, so that a missing wallet isn't reported as an unsupported one.
  if (!selectedWallet || !selectedAccount) return 'empty';
  if (!isSupported) return 'unsupported';
  // The phase can outlast the session: once that has expired, "ready" turns into "unsigned".
  return phase === 'ready' && !session ? 'unsigned' : phase;
}
