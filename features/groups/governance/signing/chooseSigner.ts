/*
 * Picks the wallet account on this phone that signs for an identity. The phone's wallets and the
 * selection are read from the cache and session snapshots, and the choice itself works on nothing
 * but its arguments. Accounts are put in order of preference, paired with their wallets, and the
 * first that passes every condition is taken.
 */
import { isEvmAddress } from '@/im/model/fieldChecks';
import { type ImIdentity, identityIncludesWallet } from '@/im/requests/identityRecord';
import {
  canSignImIdentity,
  type ImIdentitySelection,
  type ImIdentitySigner,
  requireImIdentityCandidate,
} from '@/im/session/identity/candidates';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { resolveSelectedAccount } from '@/wallet/session/resolveSelectedAccount';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';

interface PhoneWallets {
  readonly selectedAccount?: WalletAccountRow;
  readonly accounts: readonly WalletAccountRow[];
  readonly wallets: readonly WalletRow[];
}

export function readPhoneWallets(): PhoneWallets {
  const { wallets, walletAccounts: accounts } = getWalletCacheSnapshot();
  const selection = { ...getWalletSessionSnapshot(), wallets, accounts };
  return { selectedAccount: resolveSelectedAccount(selection).selectedAccount, accounts, wallets };
}

/** The account that signs for the identity: the selected one if it can, else the first. */
export function chooseSigner(
  { selectedAccount, accounts, wallets }: PhoneWallets,
  identity: ImIdentity,
  requiredAddress?: string,
): ImIdentitySigner {
  // The selected account moves to the front and is filtered out of the rest, so it isn't tried
  // twice: with A, B, C and B selected, the order is B, A, C.
  const ordered = selectedAccount
    ? [selectedAccount, ...accounts.filter(({ id }) => id !== selectedAccount.id)]
    : accounts;
  // An account whose wallet isn't found is paired with undefined, and canSignImIdentity judges the
  // pair. Addresses are compared in lower case because the same EVM address may be written with
  // different capitals.
  const signer = ordered
    .map((account): ImIdentitySelection => {
      return { account, wallet: wallets.find(({ id }) => id === account.wallet_id) };
    })
    .filter(canSignImIdentity)
    .find(
      ({ account: { address } }) =>
        // What concerns a group's life can only be signed by these.
        isEvmAddress(address) &&
        (!requiredAddress || address.toLowerCase() === requiredAddress.toLowerCase()) &&
        identityIncludesWallet(identity, address),
    );
  return requireImIdentityCandidate(signer ?? {});
}
