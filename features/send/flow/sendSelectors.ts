/*
 * Hooks that look up the send screen's token, holding, wallet and fee coin in the wallet cache.
 * The lookups run inside the store's selector, so their results follow the cache, and they accept
 * an account, token or network that isn't chosen yet.
 */
import type { Network } from '@/config/network';
import { findWalletTokenForAccount } from '@/wallet/cache/tokenIndex';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { TokenRow, WalletAccountRow, WalletRow, WalletTokenRow } from '@/wallet/db/schema';
import { sameTokenContractAddress } from '@/wallet/format/tokenAddress';
import { getAccountIdentityMemberIds } from '@/wallet/vault/logicalAccounts';

type Maybe<T> = T | null | undefined;

/** The draft's token with its latest price. */
export function useTokenSendCachedTransferToken(
  network: Maybe<Network>,
  token: Maybe<TokenRow>,
): TokenRow | undefined {
  return useWalletCacheStore(({ tokens }) => {
    // A token that belongs to another network than the draft's gives undefined, so its price is
    // never shown for the wrong network.
    if (!token || token.network !== network) return undefined;
    return tokens.find(
      (cached) =>
        cached.id === token.id &&
        cached.network === network &&
        sameTokenContractAddress(cached.address, token.address),
    );
  });
}

/** What the account holds of the token, also where it is stored under a row of the same address. */
export function useTokenSendCachedWalletToken(
  account: Maybe<WalletAccountRow>,
  token: Maybe<TokenRow>,
): WalletTokenRow | undefined {
  return useWalletCacheStore(({ walletAccounts, walletTokens }) => {
    if (!account || !token) return undefined;
    const accountIds = getAccountIdentityMemberIds(walletAccounts, account);
    // The holding is searched under the ids of the whole identity, because it may be stored under
    // another row than the chosen account's.
    return findWalletTokenForAccount(walletTokens, token.id, accountIds);
  });
}

export function useTokenSendSenderWallet(account: Maybe<WalletAccountRow>): WalletRow | null {
  return useWalletCacheStore(({ wallets }) => findWallet(wallets, account) ?? null);
}

/** The coin in which the network takes its fees. */
export function useTokenSendNativeGasToken(network: Maybe<Network>): TokenRow | undefined {
  // With no network chosen, no token matches and the result is undefined.
  return useWalletCacheStore(({ tokens }) =>
    tokens.find((token) => token.network === network && token.is_native),
  );
}

function findWallet(wallets: readonly WalletRow[], account: Maybe<WalletAccountRow>) {
  // Without an account the wanted id is undefined, which no wallet row has, so nothing is found.
  return wallets.find(({ id }) => id === account?.wallet_id);
}
