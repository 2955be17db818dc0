/*
 * Holds the state of a wallet session sheet: its step, the EVM accounts on offer, the balance to
 * show and what happens when an account is chosen. A choice goes into the shared session first. In
 * "manage" the callbacks then run straight away, whereas "connect" remembers the chosen id and
 * reports the connection from an effect, once the selection read back from the session matches.
 * Each opening resets the step and that id.
 */
import { useEffect, useState } from 'react';
import { WalletType } from '@/config/network';
import {
  useWalletSessionTokens,
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
  useWalletSessionWalletTokens,
} from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useWalletSessionActions } from '@/wallet/session/useWalletSession';
import { chooseAccountNetwork } from '@/wallet/vault/accountNamespaces';
import { buildEvmAccountItems } from './accountItems';
import { getPreferredWalletSessionBalance, getWalletSessionBalances } from './sessionBalances';

export type WalletSessionStep = 'detail' | 'account' | 'provider';

export interface WalletSessionSheetOptions {
  isOpen: boolean;
  /** "connect" asks for an account and ends once the whole app works with it. */
  mode: 'connect' | 'manage';
  /** The first step of "manage"; the details when left out. */
  initialStep?: WalletSessionStep;
  onClose: () => void;
  onConnected: () => void;
  onDisconnect: () => void;
  onSwitchStart: () => void;
  onAccountChanged?: (address: string) => void;
  /** For the opener's telemetry. */
  onWalletSelected: (kind: 'watch_only' | 'signable') => void;
}

export function useWalletSessionController(options: WalletSessionSheetOptions) {
  const { isOpen, mode, initialStep = 'detail', onConnected, onSwitchStart } = options;
  const selection = useSelectedAccount();
  const wallets = useWalletSessionWallets();
  const walletAccounts = useWalletSessionWalletAccounts();
  const tokens = useWalletSessionTokens();
  const walletTokens = useWalletSessionWalletTokens();
  const { setSelectedAccount } = useWalletSessionActions();

  // Names the current opening, such as "manage:detail", and is null while closed. A change of mode
  // or first step while open therefore starts over as well.
  const opening = isOpen ? `${mode}:${initialStep}` : null;
  const [shownOpening, setShownOpening] = useState<string | null>(null);
  const [step, setStep] = useState<WalletSessionStep>('detail');
  const [pendingId, setPendingId] = useState<string | null>(null);
  // State is set during the render, so React renders again before the old step can be shown.
  // Storing `opening` makes the condition false the next time; without that the renders would not
  // end. Dropping the pending id keeps an unfinished choice from reporting after the sheet has
  // closed.
  if (opening !== shownOpening) {
    setShownOpening(opening);
    setStep(mode === 'connect' ? 'account' : initialStep);
    setPendingId(null);
  }

  const { selectedAccount, selectedNetwork } = selection;
  const isConnected = pendingId !== null && pendingId === selectedAccount?.id;
  useEffect(() => {
    if (!isConnected) return;
    // Clearing the id first means one choice reports once, and choosing the same account later can
    // report again.
    setPendingId(null);
    onConnected();
  }, [isConnected, onConnected]);

  const accounts = buildEvmAccountItems(wallets, walletAccounts);
  const chooseAccount = (walletId: string, accountId: string) => {
    // Both ids must match an EVM item; otherwise neither the session nor the opener notices the
    // call.
    const account = accounts.find(
      ({ id, wallet_id }) => id === accountId && wallet_id === walletId,
    );
    if (!account) return;
    // Set even when the account is already selected. The next render then finds the ids equal and
    // the effect reports, without any change in the session.
    if (mode === 'connect') setPendingId(accountId);
    setSelectedAccount(walletId, accountId, chooseAccountNetwork(account, selectedNetwork));
    const wallet = wallets.find(({ id }) => id === walletId);
    const isWatched = wallet?.wallet_type === WalletType.WATCH;
    options.onWalletSelected(isWatched ? 'watch_only' : 'signable');
    // The effect above calls `onConnected` for this mode, so going on would report the connection
    // twice.
    if (mode === 'connect') return;
    options.onAccountChanged?.(account.address);
    onConnected();
  };

  // With no selected account the list is empty and `balance` comes out undefined.
  const balances = selectedAccount
    ? getWalletSessionBalances({
        account: selectedAccount,
        accounts: walletAccounts,
        network: selectedNetwork,
        tokens,
        walletTokens,
      })
    : [];
  const startSwitch = (next: WalletSessionStep) => {
    // The opener hears of the switch while the old account is still selected.
    onSwitchStart();
    setStep(next);
  };
  return {
    step,
    goTo: setStep,
    startSwitch,
    selection,
    accounts,
    chooseAccount,
    balance: getPreferredWalletSessionBalance(balances),
  };
}
