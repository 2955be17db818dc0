import { createStore, type StoreApi } from 'zustand/vanilla';
import type { DepositPorts, DepositService } from './depositPorts';
import { type DepositState, initialDepositState } from './depositState';
import { type DepositWork, depositNetwork, inDepositWork } from './depositWork';
import { orderDeposit } from './orderDeposit';
import { payDeposit, resumeDeposit } from './payDeposit';
import { readDepositStandings } from './readDepositStandings';

/** None of them rejects: the controller's `run` shows what failed. They keep their identity. */
export interface DepositFlow {
  store: StoreApi<DepositState>;
  /** Opens the sheet and loads what it shows. */
  showDeposit: () => Promise<void>;
  /** Ends a quote that waits, too. */
  closeDeposit: () => void;
  prepareDeposit: (amount: string) => Promise<void>;
  resumeDeposit: (id: number) => Promise<void>;
  confirmDeposit: () => Promise<void>;
  refreshDeposit: () => Promise<void>;
  /** Ends the operation whose quote waits for its owner's word; nothing is signed. */
  cancelConfirmation: (
    code?: 'SOCIAL_WALLET_DEPOSIT_CANCELLED' | 'ACCOUNT_SECURITY_SCOPE_CHANGED',
  ) => void;
  /** For another scope: all is as at the start. */
  reset: () => void;
}

interface Confirmation {
  confirm: () => void;
  cancel: (reason: Error) => void;
}

/**
 * Fills the social wallet from the selected account: the service orders a transfer, its owner agrees
 * to the fee, and what is signed is kept here and known to the service before any node sees it. So
 * whatever is interrupted goes on where it stood, and nothing is paid twice.
 */
export function createDepositFlow(ports: DepositPorts): DepositFlow {
  const store = createStore<DepositState>(() => initialDepositState);
  const { getState, setState } = store;
  let confirmation: Confirmation | null = null;

  /** Shows nothing any more once the controller has moved on. */
  const captureShow = () => {
    const requireCurrent = ports.captureScope();
    return (change: Partial<DepositState>) => {
      try {
        requireCurrent();
      } catch {
        return;
      }
      setState(change);
    };
  };

  const list = async (service: DepositService, show: (change: Partial<DepositState>) => void) => {
    const deposits = await service.listPendingDeposits();
    show({ deposits });
    const scope = { ...ports.authorization.scopeForCurrent(), network: depositNetwork() };
    // Nobody waits for the node.
    readDepositStandings(scope, deposits).then(
      (standings) => show({ standings }),
      () => {},
    );
  };

  const askOwner = async () => {
    const answer = new Promise<void>((confirm, cancel) => {
      confirmation = { confirm, cancel };
    });
    ports.setBusy(false);
    await answer;
    ports.setBusy(true);
  };

  const operate = (work: (steps: DepositWork) => Promise<void>) =>
    ports.run(async () => {
      const show = captureShow();
      try {
        await inDepositWork(ports, { show, askOwner }, work);
      } finally {
        // Whoever tries again sees a new one first.
        show({ quote: null });
      }
    });

  const resume = (id: number) => operate((steps) => resumeDeposit(steps, id));

  const cancelConfirmation: DepositFlow['cancelConfirmation'] = (
    code = 'SOCIAL_WALLET_DEPOSIT_CANCELLED',
  ) => {
    confirmation?.cancel(new Error(code));
    confirmation = null;
  };

  return {
    store,
    cancelConfirmation,
    resumeDeposit: resume,

    showDeposit: async () => {
      setState({ depositOpen: true });
      await ports.run(async () => {
        const show = captureShow();
        const service = ports.openService();
        show({ depositConfig: await service.getDepositConfig() });
        await list(service, show);
      });
    },

    closeDeposit: () => {
      cancelConfirmation();
      setState({ depositOpen: false, deposit: null, quote: null });
    },

    prepareDeposit: (amount) =>
      operate(async (steps) => {
        steps.show({ deposit: null, quote: null });
        const record = await orderDeposit(steps, getState().depositConfig, amount);
        await payDeposit(steps, record);
      }),

    confirmDeposit: async () => {
      const { deposit } = getState();
      if (confirmation) {
        confirmation.confirm();
        confirmation = null;
      } else if (deposit) await resume(deposit.id);
    },

    refreshDeposit: () =>
      ports.run(async () => {
        const show = captureShow();
        const service = ports.openService();
        const { deposit } = getState();
        if (deposit) {
          show({ deposit: await service.getDeposit(deposit.id) });
          await ports.reloadWallet();
        }
        await list(service, show);
      }),

    reset: () => {
      cancelConfirmation();
      setState(initialDepositState, true);
    },
  };
}
