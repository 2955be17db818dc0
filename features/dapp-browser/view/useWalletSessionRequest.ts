/*
 * Holds the one open request for the wallet session sheet and turns its outcome into the promise
 * that the asking page awaits. Opening sets the request, the sheet is drawn from it, and closing
 * or connecting settles and clears it. Account switches also go through walletSwitch, which is
 * started, finished or cancelled alongside.
 */
import { useState } from 'react';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';

interface SessionRequest {
  mode: 'connect' | 'manage';
  initialStep: 'detail' | 'account';
  resolve: (isConnected: boolean) => void;
}

interface WalletSwitch {
  start: () => void;
  finish: (address: string) => void;
  cancel: () => void;
}

/** The wallet session sheet that trusted pages and the site menu open. */
export function useWalletSessionRequest(
  walletSwitch: WalletSwitch,
  isSignedIn: boolean,
  onDisconnect: () => void,
) {
  const [request, setRequest] = useState<SessionRequest | null>(null);
  // Answers the request before clearing it. If the sheet reports onConnected and then onClose
  // within one render, the second answer changes nothing, since a promise settles once.
  const settle = (isConnected: boolean) => {
    request?.resolve(isConnected);
    setRequest(null);
  };
  const open = (next: SessionRequest) => {
    // A request that gets replaced is answered with false first; otherwise its promise would stay
    // pending for good.
    request?.resolve(false);
    setRequest(next);
  };
  return {
    openWalletSession: () =>
      new Promise<boolean>((resolve) =>
        // A page that has a user must hear of another one.
        open({ mode: isSignedIn ? 'manage' : 'connect', initialStep: 'detail', resolve }),
      ),
    // Nobody awaits this request, so its resolve does nothing; the outcome reaches walletSwitch
    // through finish or cancel.
    switchAccount: () => {
      walletSwitch.start();
      open({ mode: 'manage', initialStep: 'account', resolve: () => {} });
    },
    sheet: {
      isOpen: request !== null,
      mode: request?.mode ?? 'manage',
      initialStep: request?.initialStep ?? 'detail',
      // Closing without a new account has to cancel the switch too, or one begun by switchAccount
      // would stay open.
      onClose: () => {
        walletSwitch.cancel();
        settle(false);
      },
      onConnected: () => settle(true),
      onDisconnect,
      onSwitchStart: walletSwitch.start,
      onAccountChanged: walletSwitch.finish,
      onWalletSelected: (wallet_kind: 'watch_only' | 'signable') =>
        trackClientEvent('wallet_selected', { source: 'wallet_sheet', wallet_kind }, true),
    },
  };
}
