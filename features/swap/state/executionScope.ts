/*
 * Ties shown data and running operations to the user, wallet and network they were made for.
 * `buildExecutionKey` folds these into one text to compare. `buildSwapScope` fixes them for one
 * operation and adds a check to be repeated while it runs.
 */
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionOwner,
} from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { isEvm } from '@/config/networkFamilies';
import type { SelectedAccount } from '@/wallet/session/useSelectedAccount';
import { findSigner, readSelectionIds } from '@/wallet/signing/authorizationScope';
import type { SwapScope } from '../execution/swapScope';

export interface ScopeInput {
  selection: Pick<SelectedAccount, 'selectedWallet' | 'selectedAccount' | 'selectedNetwork'>;
  /** The account id of the backend's session. */
  userId: string;
  /** Changes with the trade's tokens, amount and tolerance. */
  contextKey: string;
}

/** What is shown belongs to one user, wallet and network. */
export function buildExecutionKey(
  { selection, userId }: ScopeInput,
  session: Pick<WalletCoreSessionOwner, 'generation'> = getWalletCoreSessionScope(),
): string {
  // Missing selections become null, and the JSON array keeps neighbouring parts apart. The
  // session's generation is included, so a new one changes the key even for the same user.
  const { selectedWallet, selectedAccount, selectedNetwork } = selection;
  return JSON.stringify([
    getAppApiBaseUrl(),
    userId,
    session.generation,
    selectedWallet?.id ?? null,
    selectedAccount?.id ?? null,
    selectedAccount?.address.toLowerCase() ?? null,
    selectedNetwork ?? null,
  ]);
}

/** The scope of one operation. `describe` tells what must not change before it ends. */
export function buildSwapScope(
  { selection, userId }: ScopeInput,
  requireAvailable: () => void,
  describe: () => string,
): SwapScope {
  requireAvailable();
  const account = findSigner(selection);
  const { selectedNetwork: network } = selection;
  if (!account || !network || !isEvm(network)) throw new Error('SWAP_WALLET_CANNOT_SIGN');
  // An empty user id is refused by itself, before it is compared with the session's.
  if (!userId || userId !== getWalletCoreSessionScope().accountId) {
    throw new Error('SWAP_SESSION_CHANGED');
  }
  // Compared as text at each check, so `describe` must give the same words for as long as nothing
  // relevant has changed.
  const read = () => `${describe()}${readSelectionIds()}`;
  const made = read();
  return {
    baseUrl: getAppApiBaseUrl(),
    userId,
    walletId: account.wallet_id,
    accountId: account.id,
    address: account.address,
    network,
    // Throws and returns nothing, so an operation has to call it after a wait and before acting on
    // the result.
    requireCurrent: () => {
      requireAvailable();
      if (read() !== made) throw new Error('SWAP_SCOPE_CHANGED');
    },
  };
}
