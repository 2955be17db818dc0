import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';

export type TokensById = ReadonlyMap<string, TokenRow>;

const indexes = new WeakMap<readonly TokenRow[], TokensById>();

/**
 * The first row of an id stays. One index serves for as long as the list stands, which the wallet
 * cache replaces and never changes: screens ask at every drawing, some for every row.
 */
export function indexTokensById(tokens: readonly TokenRow[]): TokensById {
  const index = indexes.get(tokens) ?? createIndex(tokens);
  indexes.set(tokens, index);
  return index;
}

function createIndex(tokens: readonly TokenRow[]): TokensById {
  const byId = new Map<string, TokenRow>();
  for (const token of tokens) {
    if (!byId.has(token.id)) byId.set(token.id, token);
  }
  return byId;
}

/** Holdings by account, then by token; the first row of an account and token stays. */
export function indexWalletTokensByAccount(
  holdings: Iterable<WalletTokenRow>,
): Map<string, Map<string, WalletTokenRow>> {
  const byAccount = new Map<string, Map<string, WalletTokenRow>>();
  for (const holding of holdings) {
    const byToken = byAccount.get(holding.wallet_account_id) ?? new Map<string, WalletTokenRow>();
    byAccount.set(holding.wallet_account_id, byToken);
    if (!byToken.has(holding.token_id)) byToken.set(holding.token_id, holding);
  }
  return byAccount;
}

/** Of the account's rows, the first that holds the token. */
export function findWalletTokenForAccount(
  walletTokens: readonly WalletTokenRow[],
  tokenId: string,
  accountIds: readonly string[],
): WalletTokenRow | undefined {
  const holdings = walletTokens.filter(({ token_id }) => token_id === tokenId);
  for (const accountId of accountIds) {
    const holding = holdings.find(({ wallet_account_id }) => wallet_account_id === accountId);
    if (holding) return holding;
  }
  return undefined;
}
