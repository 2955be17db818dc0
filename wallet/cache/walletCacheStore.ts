/*
 * Holds a copy in memory of the wallet, account, holding, token and asset rows, and works out
 * values from them. The setters swap in a whole list, while the balance and price updates rebuild
 * a list around the rows that they change. Updated amounts pass through toStoredDecimal first, so
 * a row changed here carries the same text as one read back from the database. Nothing here writes
 * to the database.
 */
import { create } from 'zustand';
import type { Network } from '@/config/network';
import { toStoredDecimal } from '@/wallet/db/columns';
import { nowTimestamp } from '@/wallet/db/nowTimestamp';
import type {
  AssetTokenRow,
  TokenRow,
  WalletAccountRow,
  WalletRow,
  WalletTokenRow,
} from '@/wallet/db/schema';
import type { TokenPrice } from '@/wallet/db/tokenCatalogue';
import { indexTokensById } from './tokenIndex';
import { calcAccountTotalInUSD, calcWalletTokenInUSD } from './tokenValuation';

export interface WalletCacheRows {
  wallets: WalletRow[];
  walletAccounts: WalletAccountRow[];
  walletTokens: WalletTokenRow[];
  tokens: TokenRow[];
  assetTokens: AssetTokenRow[];
}

interface WalletCacheActions {
  setWalletAccounts: (walletAccounts: WalletAccountRow[]) => void;
  /**
   * Both lists go in with one set, so no subscriber ever sees new wallets beside old accounts.
   */
  setWalletsAndAccounts: (wallets: WalletRow[], walletAccounts: WalletAccountRow[]) => void;
  setWalletTokens: (walletTokens: WalletTokenRow[]) => void;
  setTokens: (tokens: TokenRow[]) => void;
  setAssetTokens: (assetTokens: AssetTokenRow[]) => void;
  /** Times are whole seconds; now when left out or 0. */
  updateBalance: (accountId: string, tokenId: string, balance: string, time?: number) => void;
  /** By token id, in one change: whoever draws the list redraws once. */
  updateBalances: (accountId: string, balances: ReadonlyMap<string, string>, time?: number) => void;
  updateTokenPrice: (
    tokenId: string,
    price: string | null,
    change24h: string | null,
    time?: number,
  ) => void;
  updateTokenPrices: (prices: ReadonlyMap<string, TokenPrice>, time?: number) => void;
  queryTokenById: (tokenId: string) => TokenRow | undefined;
  calcWalletTokenInUSD: (holding: WalletTokenRow) => number;
  calcAccountTotalInUSD: (accountIds: string | readonly string[], network?: Network) => number;
}

export type WalletCacheState = WalletCacheRows & WalletCacheActions;

/**
 * The database rows that screens draw from, amounts in the form in which they are stored. A change
 * replaces its list and copies only the rows that changed, so whoever draws one row can compare it
 * by identity.
 */
export const useWalletCacheStore = create<WalletCacheState>((set, get) => ({
  wallets: [],
  walletAccounts: [],
  walletTokens: [],
  tokens: [],
  assetTokens: [],

  // set merges what it is given into the state, so the other lists and the actions stay.
  setWalletAccounts: (walletAccounts) => set({ walletAccounts }),
  setWalletsAndAccounts: (wallets, walletAccounts) => set({ wallets, walletAccounts }),
  setWalletTokens: (walletTokens) => set({ walletTokens }),
  setTokens: (tokens) => set({ tokens }),
  setAssetTokens: (assetTokens) => set({ assetTokens }),

  updateBalance: (accountId, tokenId, balance, time) =>
    get().updateBalances(accountId, new Map([[tokenId, balance]]), time),
  updateBalances: (accountId, balances, time) => {
    // Taken once, before the rows are walked, so that all rows changed by one call carry the same
    // time.
    const balance_updated_at = time || nowTimestamp();
    // The function form starts from the list as it is now, so updates made one after another don't
    // undo each other.
    set(({ walletTokens }) => ({
      walletTokens: walletTokens.map((holding) => {
        if (holding.wallet_account_id !== accountId) return holding;
        const balance = balances.get(holding.token_id);
        // A token that is missing from the map keeps its balance; absence doesn't mean zero. Nor
        // is a row added for a token that the account doesn't hold yet.
        if (balance === undefined) return holding;
        return { ...holding, ui_balance: toStoredDecimal(balance), balance_updated_at };
      }),
    }));
  },
  updateTokenPrice: (tokenId, price, change24h, time) =>
    get().updateTokenPrices(new Map([[tokenId, { price, change24h }]]), time),
  updateTokenPrices: (prices, time) => {
    const price_updated_at = time || nowTimestamp();
    set(({ tokens }) => ({
      tokens: tokens.map((token) => {
        const quote = prices.get(token.id);
        if (!quote) return token;
        const { price, change24h } = quote;
        // A null price is passed on as null and clears the old one, and the time still moves. That
        // differs from a token without a quote, which is left alone.
        return {
          ...token,
          price_in_usd: price && toStoredDecimal(price),
          price_change_24h: change24h && toStoredDecimal(change24h),
          price_updated_at,
        };
      }),
    }));
  },

  // This and the two calculations read the lists when they are called. The functions themselves
  // are not replaced, so a component that selects just the function isn't redrawn when the lists
  // change.
  queryTokenById: (tokenId) => indexTokensById(get().tokens).get(tokenId),
  calcWalletTokenInUSD: (holding) => calcWalletTokenInUSD(holding, get().tokens),
  calcAccountTotalInUSD: (accountIds, network) =>
    calcAccountTotalInUSD(accountIds, get().walletTokens, get().tokens, network),
}));

/**
 * The lists are the store's own, not copies, so they must not be altered. Later updates replace
 * lists, which leaves a snapshot as it was.
 */
export function getWalletCacheSnapshot(): WalletCacheRows {
  const { wallets, walletAccounts, walletTokens, tokens, assetTokens } =
    useWalletCacheStore.getState();
  return { wallets, walletAccounts, walletTokens, tokens, assetTokens };
}
