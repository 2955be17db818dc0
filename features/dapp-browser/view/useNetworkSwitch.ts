/*
 * Turns a page's wish for another network into a promise that the wallet picker settles. A request
 * opens the picker once any pause after an earlier one is over; a pick goes through state, so that
 * finish sees the app's selection as of the render after it and then resolves or rejects. Closing
 * without a pick and leaving the view reject too. The pending request lives in a ref, as the
 * callbacks need it at once and not with the next render.
 */
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Network } from '@/config/network';
import { isNetworkSwitchSelectionReady } from '../rules/isNetworkSwitchSelectionReady';
import { createBridgeError } from '../scripts/bridgeError';
import { createPromptPause } from './createPromptPause';

export interface SwitchedAccount {
  address: string;
  network: Network;
}

interface PendingSwitch {
  network: Network;
  hasChosen: boolean;
  promise: Promise<SwitchedAccount>;
  resolve: (account: SwitchedAccount) => void;
  reject: (error: Error) => void;
}

interface NetworkSwitchInput {
  activeAddress: string;
  activeNetwork?: Network;
}

/** Has the user choose an account on the network that a page wants; one such choice at a time. */
export function useNetworkSwitch({ activeAddress, activeNetwork }: NetworkSwitchInput) {
  const pending = useRef<PendingSwitch | null>(null);
  const [pause] = useState(createPromptPause);
  const [pickerNetwork, setPickerNetwork] = useState<Network | null>(null);
  const [selected, setSelected] = useState<SwitchedAccount | null>(null);

  const requestNetworkSwitch = (network: Network): Promise<SwitchedAccount> => {
    // The same network asked for twice shares one promise; a request for a different one is turned
    // down and leaves the first pending.
    if (pending.current?.network === network) return pending.current.promise;
    if (pending.current) {
      return Promise.reject(createBridgeError('Network switch request already pending', -32002));
    }
    let settle: Pick<PendingSwitch, 'resolve' | 'reject'> | undefined;
    const promise = new Promise<SwitchedAccount>((resolve, reject) => {
      settle = { resolve, reject };
    });
    if (settle) pending.current = { network, hasChosen: false, promise, ...settle };
    setSelected(null);
    pause.whenOver(() => {
      // The request may be cancelled during the pause; comparing promises keeps the picker from
      // opening for one that is gone.
      if (pending.current?.promise === promise) setPickerNetwork(network);
    });
    return promise;
  };

  // The selection of the whole app changes at once with the pick: it is there, or elsewhere by now.
  const finish = useEffectEvent((account: SwitchedAccount) => {
    const isReady = isNetworkSwitchSelectionReady({
      activeAddress,
      activeNetwork,
      pendingNetwork: pending.current?.network,
      selectionStep: null,
      selected: account,
    });
    if (!isReady) return cancelSwitch(pending);
    pending.current?.resolve(account);
    pending.current = null;
  });
  useEffect(() => {
    if (selected) finish(selected);
  }, [selected]);
  useEffect(() => () => cancelSwitch(pending), []);

  return {
    requestNetworkSwitch,
    /** The wallet picker is open for it. */
    pickerNetwork,
    chooseAccount: ({ address, network }: SwitchedAccount) => {
      if (network !== pending.current?.network) return;
      // Set in the ref at once, since the selection reaches finish only after a render: a picker
      // that closes right after the pick must not cancel it.
      pending.current.hasChosen = true;
      setSelected({ address, network });
    },
    closePicker: () => {
      setPickerNetwork(null);
      pause.start();
      if (!pending.current?.hasChosen) cancelSwitch(pending);
    },
  };
}

function cancelSwitch(pending: RefObject<PendingSwitch | null>): void {
  pending.current?.reject(createBridgeError('用户已取消钱包选择', 4001));
  pending.current = null;
}
