/*
 * Joins the card store to React. The funds, the selected account, the recovery and the task queue
 * go into one store that lives as long as the component, and its view and actions come back as one
 * object.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useEvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import { useTaskManager } from '@/payments/sent/useTaskManager';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { createUCardStore } from './createUCardStore';
import { toUCardView } from './toUCardView';
import type { UCardController } from './ucardController';

/** The cards of one funds account: a screen that shows another one must start afresh. */
export function useUCard(funds: TicketFundsController): UCardController {
  const selection = useSelectedAccount();
  const recovery = useEvmSendRecovery();
  const { enqueueTask } = useTaskManager();
  const ports = { funds, selection, recovery, enqueueTask };
  // Only the ports of the first render go in here; later ones arrive through `connect`.
  const [cards] = useState(() => createUCardStore(ports));
  const state = useStore(cards.state);

  // Has no dependency list, so it runs after each render. It must stay above the selection effect:
  // effects run in order, so `selectionChanged` comes after the new ports were handed over.
  useLayoutEffect(() => cards.connect(ports));
  const { selectedWallet, selectedAccount, selectedNetwork } = selection;
  const selectionKey = JSON.stringify([
    selectedWallet?.id,
    selectedAccount?.id,
    selectedAccount?.address,
    selectedNetwork,
  ]);
  // Starts with the first key, so that mounting doesn't count as a change.
  const lastSelectionKey = useRef(selectionKey);
  useLayoutEffect(() => {
    if (lastSelectionKey.current === selectionKey) return;
    lastSelectionKey.current = selectionKey;
    cards.selectionChanged();
  }, [cards, selectionKey]);
  // Until the funds session is known, every load would be out of date at once.
  const isWaiting = funds.status === 'loading';
  useFocusedEffect(
    () => (isWaiting ? undefined : cards.enterScreen()),
    `${isWaiting} ${funds.scopeKey} ${funds.session?.accessToken ?? ''}`,
  );

  return {
    ...toUCardView(state),
    ...cards.actions,
    selectedNetwork,
    selectedAddress: funds.address,
    recovery,
  };
}
