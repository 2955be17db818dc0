/*
 * Finds the numeric id under which the wallet registry knows the address of the selected account.
 * The address must first equal that of the scope; then the session is obtained, the wallets are
 * listed and the match is looked up. Account and session are checked again around each wait.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { listWallets } from '@/api/wallet-core/walletRegistry';
import type { WalletAuthorizationScope } from '@/wallet/signing/walletAuthorization';

const EVM_ADDRESS = /^0x[\da-f]{40}$/i;

/** The registry's id of the selected account's address, by which services name who signs. */
export async function resolveSocialWalletOwnedAddress(
  scope: Pick<WalletAuthorizationScope, 'address' | 'requireCurrent'>,
  address: string,
): Promise<number> {
  scope.requireCurrent();
  const isOwn = EVM_ADDRESS.test(address) && address.toLowerCase() === scope.address.toLowerCase();
  if (!isOwn) throw new Error('SOCIAL_WALLET_WRONG_SPEND_WALLET');

  const session = await ensureWalletCoreSessionScope();
  const requireCurrent = () => {
    scope.requireCurrent();
    if (getWalletCoreSessionScope() !== session) throw new Error('SOCIAL_WALLET_SCOPE_CHANGED');
  };
  // Once before the request, so that none starts for a stale account, and once after it, as either
  // may change meanwhile.
  requireCurrent();
  const wallets = await listWallets({ requireCurrent });
  requireCurrent();

  const bound = wallets
    .filter(({ status }) => status === 'active')
    .flatMap(({ addresses }) => addresses)
    .find(
      (known) => known.namespace === 'evm' && known.address.toLowerCase() === address.toLowerCase(),
    );
  // Without a match this is NaN, which the next line refuses; an id of "7" gives 7.
  const id = Number(bound?.id);
  if (!Number.isSafeInteger(id) || id < 1) throw new Error('SOCIAL_WALLET_WALLET_NOT_BOUND');
  return id;
}
