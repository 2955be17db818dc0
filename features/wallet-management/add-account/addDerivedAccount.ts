import { captureError } from '@/api/log/captureError';
import { prepareNativeImDerivedAccount } from '@/im/prepareDerivedAccount';
import { type LoadedWallets, loadWalletCache } from '@/wallet/session/loadWalletCache';
import {
  createNextDerivedEvmAccount,
  type HdAccountAuthorization,
} from '@/wallet/vault/addHdAccounts';
import { isWalletSecureV2 } from '@/wallet/vault/walletSecurity';

/** Gives the wallet its next EVM account, and shows it in the lists. The selection stays. */
export async function addDerivedAccount(
  walletId: string,
  authorization: HdAccountAuthorization,
): Promise<void> {
  const { accountId } = await createNextDerivedEvmAccount({ walletId, authorization });
  // The account exists now: a failure from here on must not invite to add another one.
  try {
    await prepareIdentity(await loadWalletCache(), accountId, authorization);
  } catch (error) {
    captureError(error, { operation: 'native_im_derived_account' });
  }
}

async function prepareIdentity(
  { wallets, accounts }: LoadedWallets,
  accountId: string,
  authorization: HdAccountAuthorization,
): Promise<void> {
  const account = accounts.find(({ id }) => id === accountId);
  const wallet = wallets.find(({ id }) => id === account?.wallet_id);
  if (!account || !wallet) return;
  if (authorization.kind === 'masterKey') {
    const { masterKey } = authorization;
    prepareNativeImDerivedAccount(account, wallet, { kind: 'unlocked', masterKey });
  } else {
    const kind = (await isWalletSecureV2(wallet.id)) ? 'pin' : 'password';
    const credential = authorization.passwordOrPin;
    prepareNativeImDerivedAccount(account, wallet, { kind, credential });
  }
}
