/*
 * Joins an account's balance rows with the token rows of a network and reduces them to a short
 * list of symbols and values. A second function picks the one balance to show from that list, so
 * it can't find a symbol that was already cut off.
 */
import type { Network } from '@/config/network';
import type { TokenRow, WalletAccountRow, WalletTokenRow } from '@/wallet/db/schema';
import { getAccountIdentityMemberIds } from '@/wallet/vault/logicalAccounts';

export interface WalletSessionBalance {
  symbol: string;
  /** Decimal text in whole tokens. */
  value: string;
}

interface SessionBalancesInput {
  account: WalletAccountRow;
  accounts: readonly WalletAccountRow[];
  network?: Network;
  tokens: readonly TokenRow[];
  walletTokens: readonly WalletTokenRow[];
}

const MAX_BALANCES = 2;

/** The account's first known balances on the network, one for each symbol. */
export function getWalletSessionBalances(input: SessionBalancesInput): WalletSessionBalance[] {
  const { account, accounts, network, tokens, walletTokens } = input;
  // A balance may be stored under another row of the same account. In the test "a" and "twin"
  // share the address 0x1, so a balance of "twin" counts for "a".
  const accountIds = new Set(getAccountIdentityMemberIds(accounts, account));
  // With no `network`, tokens of all networks take part.
  const symbols = new Map(
    tokens
      .filter((token) => !network || token.network === network)
      .map(({ id, symbol }) => [id, symbol.trim()]),
  );
  const balances = new Map<string, string>();
  for (const { wallet_account_id, token_id, ui_balance } of walletTokens) {
    const symbol = symbols.get(token_id);
    if (!symbol || !accountIds.has(wallet_account_id) || ui_balance === null) continue;
    // The first row for a symbol wins: after a USDT balance of "0", a later "5" is ignored. Zero
    // is a known balance; only null is skipped.
    if (!balances.has(symbol)) balances.set(symbol, ui_balance);
  }
  // A map keeps the order of insertion, so the order of `walletTokens` decides which symbols stay.
  return [...balances].slice(0, MAX_BALANCES).map(([symbol, value]) => ({ symbol, value }));
}

export function getPreferredWalletSessionBalance(
  balances: readonly WalletSessionBalance[],
): WalletSessionBalance | undefined {
  return balances.find(({ symbol }) => symbol.toUpperCase() === 'USDT') ?? balances[0];
}
