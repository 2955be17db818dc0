/*
 * Makes a stored wallet the selected one and starts the follow-up work. The wallets are loaded,
 * the default account is resolved, and the selection is written to the app store before the
 * promise resolves. Message identity preparation and then the core warm-up run on in the
 * background, so their failures do not reach the caller.
 */
import { captureError } from '@/api/log/captureError';
import { annotateErrorStep } from '@/api/log/errorMeta';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { prepareNativeImWalletAfterSetup } from '@/im/prepareWallet';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { type LoadedWallets, loadWalletCache } from '@/wallet/session/loadWalletCache';
import { resolveDefaultAccountForWallet } from '@/wallet/session/resolveSelectedAccount';
import { useAppStore } from '@/wallet/store/appStore';
import type { CreationChoices } from '../creationStore';
import { resolveInitialWalletNetwork } from '../flow/walletNetwork';
import { describeCreation } from './walletRequest';
import { warmupWalletCoreAfterCreation } from './warmupWalletCore';

/** Selects the stored wallet and lets the rest of the app prepare for it. */
export async function finishCreation(
  walletId: string,
  pin: string,
  choices: CreationChoices,
): Promise<void> {
  const loaded = await loadWallets();
  const account = resolveDefaultAccountForWallet({ walletId, accounts: loaded.accounts });
  // Without a default account nothing is selected or prepared, and the call still resolves.
  if (account) selectAccount(account, loaded, pin, choices);
}

async function loadWallets(): Promise<LoadedWallets> {
  try {
    return await loadWalletCache();
  } catch (error) {
    // Marks the error with the step that failed, then passes it on, so the caller sees the
    // creation as unfinished.
    annotateErrorStep(error, 'reload_cache');
    throw error;
  }
}

function selectAccount(
  account: WalletAccountRow,
  { wallets, accounts }: LoadedWallets,
  credential: string,
  choices: CreationChoices,
): void {
  const { action, method, walletType } = describeCreation(choices);
  // An imported key keeps the network chosen at import, while other wallets take theirs from the
  // account. A key imported for Ethereum is selected on Ethereum, whereas a generated EVM wallet
  // starts on BSC.
  const network =
    method === 'private_key'
      ? choices.importPrivateKeyNetwork
      : resolveInitialWalletNetwork(account);
  const walletId = account.wallet_id;
  useAppStore.getState().setSelectedAccount(walletId, account.id, network);
  trackClientEvent('wallet_selected', { source: 'onboarding', wallet_kind: 'signable' }, true);

  const wallet = wallets.find(({ id }) => id === walletId);
  // Without a matching wallet row there is nothing to prepare, but a resolved promise still lets
  // the warm-up below run.
  const preparation = wallet
    ? prepareNativeImWalletAfterSetup({ wallet, defaultAccount: account, accounts, credential })
    : Promise.resolve();
  // Goes on in the background, long after the screen has gone.
  void preparation
    .catch((error: unknown) => {
      // The error is captured and swallowed here, ahead of the next step, so a failed preparation
      // does not prevent the warm-up.
      const step = 'social_identity_on_wallet_setup';
      captureError(error, { module: 'wallet', action: step, walletType });
    })
    .then(() =>
      warmupWalletCoreAfterCreation({
        walletId,
        accounts,
        network,
        source: action === 'import' ? 'imported' : 'created',
      }),
    );
}
