/*
 * Chooses the token contracts to ask about for an account's whole history, from one snapshot of
 * the wallet cache. It first gathers the networks of the same chain, the tokens held by the
 * account and its identity members, and the tokens marked visible, then walks the catalogue once
 * against these sets. Catalogue order decides which tokens fit under the limit.
 */
import { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import type { TokenRow } from '@/wallet/db/schema';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { getAccountIdentityMemberIds } from '@/wallet/vault/logicalAccounts';
import { normalizeAddress } from './txDirection';

/** Each token costs a request of its own. */
export const MAX_GLOBAL_HISTORY_ERC20 = 8;

/**
 * In lower case, as the contracts compared with it are normalized first.
 */
const NOT_CONTRACTS = ['', NATIVE_TOKEN_ADDRESS.toLowerCase(), `0x${'0'.repeat(40)}`];

export type VisibleErc20Token = Pick<TokenRow, 'id' | 'address' | 'symbol' | 'decimals'>;

/** The tokens whose transfers belong in an account's whole history on a network. */
export function resolveVisibleErc20TokensForHistory(
  accountId: string,
  network: Network,
  limit = MAX_GLOBAL_HISTORY_ERC20,
): VisibleErc20Token[] {
  const { walletAccounts, walletTokens, tokens, assetTokens } = getWalletCacheSnapshot();
  const networks = listNetworksOfSameChain(network);
  const account = walletAccounts.find(({ id }) => id === accountId);
  // An account missing from the cache is looked up by its own id alone.
  const accountIds = new Set(
    account ? getAccountIdentityMemberIds(walletAccounts, account) : [accountId],
  );
  const held = new Set(
    walletTokens
      .filter((holding) => accountIds.has(holding.wallet_account_id))
      .map((holding) => holding.token_id),
  );
  const visible = new Set(
    assetTokens
      .filter((entry) => entry.visible !== 0 && networks.has(entry.network))
      .map((entry) => entry.token_id),
  );

  const found = new Map<string, VisibleErc20Token>();
  for (const { id, network: home, is_native, address, symbol, decimals } of tokens) {
    if (found.size >= limit) break;
    if (is_native || !networks.has(home) || !held.has(id)) continue;
    // An empty set switches this filter off, so held tokens pass when nothing is marked visible.
    if (visible.size > 0 && !visible.has(id)) continue;
    const contract = normalizeAddress(address);
    if (NOT_CONTRACTS.includes(contract)) continue;
    // The first row wins: '0xA1' and '0xa1' are one contract and use up one place of the limit.
    if (!found.has(contract)) found.set(contract, { id, address: contract, symbol, decimals });
  }
  return [...found.values()];
}

/** Two networks can name one chain. */
function listNetworksOfSameChain(network: Network): ReadonlySet<Network> {
  const chainId = networkToNetworkId(network);
  // Without this, networks that have no id would match each other, null being equal to null.
  if (chainId === null) return new Set([network]);
  return new Set(Object.values(Network).filter((other) => networkToNetworkId(other) === chainId));
}
