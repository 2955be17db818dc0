/*
 * Reads the wallet into the view and opens it where it isn't open yet. All ways in share `load`;
 * they differ in whether they run through `core.run` and in who deals with a failure.
 */
import { openSocialWallet } from '@/im/session/money/openSocialWallet';
import type { RedPacketOperations } from './imRedPacketsController';
import type { EnterView, RedPacketCore, RedPacketOperation } from './redPacketCore';

interface WalletPanel
  extends Pick<RedPacketOperations, 'showWallet' | 'refreshBalance' | 'openWallet'> {
  /** Beside whatever else runs; a failure only shows in the panel. */
  loadQuietly: () => Promise<void>;
  load: (operation: RedPacketOperation) => Promise<void>;
}

/** The wallet that pays the packets. */
export function createWalletPanel(core: RedPacketCore, enter: EnterView): WalletPanel {
  const { surroundings, ports } = core;

  // On failure it marks the read as failed, leaves the known wallet as it is and throws on, so
  // callers must handle the error.
  const load = async (operation: RedPacketOperation) => {
    try {
      const wallet = await operation.openApi().getWallet();
      operation.show({ wallet, walletFailed: false });
    } catch (failure) {
      operation.show({ walletFailed: true });
      throw failure;
    }
  };

  return {
    load,
    loadQuietly: async () => {
      const operation = core.begin();
      try {
        await load(operation);
      } catch (failure) {
        // A failure of an outdated operation is dropped; a current one is reported and clears the
        // wallet.
        if (!operation.isCurrent()) return;
        ports.onError(failure, 'redPacketBalance');
        operation.show({ wallet: null });
      }
    },
    refreshBalance: () => core.run(load),
    showWallet: async () => {
      if (!surroundings().hasWallet) return;
      enter({ walletOpen: true });
      await core.run(load);
    },
    openWallet: () =>
      core.run(async (operation) => {
        // Asked twice, because the permission can change while the authorization is awaited. The
        // wallet is read again at the end so that the view shows its new state.
        const requireMayOpen = () => surroundings().requireAction('open');
        requireMayOpen();
        if (!surroundings().address) throw new Error('SOCIAL_WALLET_CANNOT_SIGN');
        const api = operation.openApi();
        const proof = await ports.authorizeOpen();
        requireMayOpen();
        await openSocialWallet(api, proof);
        await load(operation);
      }),
  };
}
