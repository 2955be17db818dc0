import { paymentsBeingSent } from '@/wallet/order-payments/carryOutPayment';
import { createDepositFlow, type DepositFlow } from '../deposit/createDepositFlow';
import { createDepositPorts, type OwnDepositPorts } from './createDepositPorts';
import type {
  DepositOperations,
  RedPacketOperations,
  RedPacketView,
} from './imRedPacketsController';
import { createPacketLists } from './packetLists';
import { createPacketSending } from './packetSending';
import { createPendingPacket } from './pendingPacket';
import {
  createRedPacketCore,
  type EnterView,
  type RedPacketCore,
  type RedPacketOperation,
  type RedPacketPorts,
} from './redPacketCore';
import type { RedPacketSurroundings } from './redPacketSurroundings';
import { createShownPacket } from './shownPacket';
import { createWalletPanel } from './walletPanel';

interface RedPacketsPorts extends RedPacketPorts {
  /** Ends a question for PIN or password. */
  cancelAuthorization(): void;
  deposits: OwnDepositPorts;
}

export interface RedPackets {
  store: RedPacketCore['store'];
  deposits: DepositFlow;
  operations: RedPacketOperations & DepositOperations;
  /** To be called whenever the surroundings may have changed. */
  follow(surroundings: RedPacketSurroundings): void;
  /** Whoever showed it has gone. */
  end(): void;
}

/** The modal shows one thing at a time: whoever shows another one leaves these. */
const ELSEWHERE = {
  walletOpen: false,
  history: null,
  packetId: null,
  detail: null,
  review: null,
} satisfies Partial<RedPacketView>;

/** Packets and the wallet that pays them, for one user and wallet in one conversation at a time. */
export function createRedPackets(ports: RedPacketsPorts): RedPackets {
  const core = createRedPacketCore(ports);
  const { view, show, surroundings } = core;
  let followed: RedPacketSurroundings | null = null;

  const setOpen = (open: boolean) => {
    if (open === view().open) return;
    show({ open, ...(open && { error: null }) });
    if (!open) {
      deposits.cancelConfirmation();
    } else if (surroundings().userId) {
      void pendingPacket.load();
      // Whoever shows the wallet reads it.
      if (!view().walletOpen) void loadQuietly();
    }
  };
  const enter: EnterView = (changes) => {
    deposits.closeDeposit();
    show({ ...ELSEWHERE, ...changes });
    setOpen(true);
  };

  const { load: loadWallet, loadQuietly, ...wallet } = createWalletPanel(core, enter);
  const { drop: dropLists, restore: restoreLists, ...lists } = createPacketLists(core, enter);
  const pendingPacket = createPendingPacket(core, enter);
  const { recover, discard } = pendingPacket;
  const shownPacket = createShownPacket(core, enter);
  const deposits = createDepositFlow(createDepositPorts(core, ports.deposits, loadWallet));
  const { prepareDeposit, resumeDeposit, confirmDeposit, refreshDeposit, closeDeposit } = deposits;

  const loadConfig = async (operation: RedPacketOperation) => {
    const config = await operation.openPublicApi().getConfig();
    operation.show({ config, configError: null });
  };

  async function startAnew(next: RedPacketSurroundings | null): Promise<void> {
    ports.cancelAuthorization();
    deposits.reset();
    core.startAnew(next);
    if (!next?.isReady || !next.userId) return;
    const operation = core.begin();
    try {
      await loadConfig(operation);
    } catch (failure) {
      if (!operation.isCurrent()) return;
      ports.onError(failure, 'redPacketConfig');
      show({ configError: 'social.redPacketConfigUnavailable' });
    }
  }

  /** The user may have to be asked anew, and lists may show more than is allowed now. */
  function endQuestions(): void {
    ports.cancelAuthorization();
    const { error } = view();
    // Trying again is no advice to whoever may do other things now.
    show({ review: null, error: error === 'social.redPacketError' ? null : error });
    dropLists();
  }

  function follow(next: RedPacketSurroundings): void {
    const last = followed;
    followed = next;
    endFollowing ??= followDeposits();
    if (last?.scopeKey !== next.scopeKey) {
      void startAnew(next);
      return;
    }
    core.follow(next);
    if (last.securityEpoch !== next.securityEpoch) {
      deposits.cancelConfirmation('ACCOUNT_SECURITY_SCOPE_CHANGED');
      endQuestions();
    }
    if (last.mayRead !== next.mayRead || last.maySend !== next.maySend) {
      endQuestions();
      if (!next.mayRead) {
        // What is left of it, the service says.
        show({ detail: null });
        void shownPacket.refresh();
      }
    }
    if (!next.isVisible || !next.isReady) return;
    restoreLists();
    if (!core.isRunning() && core.takeInterruption()) readAnew();
  }

  /** What was under way when the app was left may have been done. */
  function readAnew(): void {
    const { open, packetId, walletOpen } = view();
    if (!open) return;
    if (deposits.store.getState().depositOpen) void refreshDeposit();
    else if (packetId) void shownPacket.refresh();
    else if (walletOpen) void wallet.refreshBalance();
  }

  /** Deposits go on without the page that began them. */
  const followDeposits = () =>
    paymentsBeingSent.subscribe((now, before) => {
      const { depositOpen, deposits: listed, deposit } = deposits.store.getState();
      const ended = listed.find(({ requestId }) => before.has(requestId) && !now.has(requestId));
      if (!depositOpen || !ended) return;
      // What became of it shows where it would have without the detour.
      if (!deposit) deposits.store.setState({ deposit: ended });
      void refreshDeposit();
    });
  let endFollowing: (() => void) | undefined;

  return {
    store: core.store,
    deposits,
    follow,
    end: () => {
      followed = null;
      endFollowing?.();
      endFollowing = undefined;
      void startAnew(null);
    },
    operations: {
      ...wallet,
      ...lists,
      ...shownPacket,
      ...createPacketSending(core, pendingPacket, loadQuietly),
      recover,
      discard,
      prepareDeposit,
      resumeDeposit,
      confirmDeposit,
      refreshDeposit,
      closeDeposit,
      setOpen,
      setAsset: (asset) => show({ asset }),
      refreshConfig: () => core.run(loadConfig),
      showCreate: () => {
        const { hasWallet, hasRedPackets } = surroundings();
        if (hasWallet && hasRedPackets) enter({ error: null });
      },
      showDeposit: async () => {
        if (!surroundings().hasWallet) return;
        show(ELSEWHERE);
        await deposits.showDeposit();
      },
    },
  };
}
