/*
 * Turns token rows and holdings into USD values. A token is first resolved to a quote: ordinary
 * tokens use the price in their row, core tokens need a fresh proof or a fresh market reference.
 * Holdings are then valued by that quote, and an account total first picks one holding per token.
 * Lists of rows are turned into an index before lookups, while an index passed in is used as it
 * is.
 */
import BigNumber from 'bignumber.js';
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';
import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { isBscCoreIdentity } from './bscCoreMarket';
import {
  isBscCoreQuoteUsable,
  isMarudoMarketReferenceUsable,
  isQorlxMarketReferenceUsable,
} from './bscCoreQuotes';
import { indexTokensById, type TokensById } from './tokenIndex';

export interface TokenUsdQuote {
  priceUsd: string;
  /** The market showed this price and nothing verified it. */
  reference: boolean;
}

type Tokens = readonly TokenRow[] | TokensById;
type AccountIds = string | readonly string[];

export function resolveTokenUsdQuote(token: TokenRow | null | undefined): TokenUsdQuote | null {
  if (!token) return null;
  const price = Number(token.price_in_usd);
  // Zero, negative and unreadable prices count as no price. The row's text is passed on unrounded,
  // so BigNumber callers keep its digits.
  const stored =
    token.price_in_usd !== null && Number.isFinite(price) && price > 0
      ? { priceUsd: token.price_in_usd, reference: false }
      : null;
  return isBscCoreIdentity(token.network, token.address) ? resolveCoreQuote(token, stored) : stored;
}

function resolveCoreQuote(token: TokenRow, stored: TokenUsdQuote | null): TokenUsdQuote | null {
  const { network, address, ext } = token;
  const quote = ext.bscCoreQuote;
  // The proof vouches for the row's price but does not replace it: with no stored price, even a
  // usable quote falls through to the market references below.
  if (stored && isBscCoreQuoteUsable(quote, network, address)) return stored;
  if (!isRecord(quote)) return null;
  const { marudoMarketReference, qorlxMarketReference } = quote;
  if (isMarudoMarketReferenceUsable(marudoMarketReference, network, address)) {
    return { priceUsd: marudoMarketReference.priceUSD, reference: true };
  }
  if (isQorlxMarketReferenceUsable(qorlxMarketReference, network, address)) {
    return { priceUsd: qorlxMarketReference.priceUSD, reference: true };
  }
  return null;
}

/** Null when the token has no price or the amount is not one. */
export function estimateTokenAmountInUsd(
  amount: string,
  token: TokenRow | null | undefined,
): BigNumber | null {
  const quote = resolveTokenUsdQuote(token);
  if (!quote) return null;
  const value = new BigNumber(amount).times(quote.priceUsd);
  // An amount of "abc" gives NaN and is refused like a negative one, while "0" is a valid amount
  // worth zero.
  return value.isFinite() && !value.lt(0) ? value : null;
}

/** For display only: a floating-point number. */
export function calcWalletTokenInUSD(holding: WalletTokenRow, tokens: Tokens): number {
  if (!holding.ui_balance) return 0;
  const quote = resolveTokenUsdQuote(toIndex(tokens).get(holding.token_id));
  const value = quote ? Number.parseFloat(holding.ui_balance) * Number(quote.priceUsd) : 0;
  return Number.isFinite(value) ? value : 0;
}

function toIndex(tokens: Tokens): TokensById {
  return isRowList(tokens) ? indexTokensById(tokens) : tokens;
}

/**
 * `Array.isArray` alone does not narrow a readonly array out of the union, hence this predicate.
 */
function isRowList(tokens: Tokens): tokens is readonly TokenRow[] {
  return Array.isArray(tokens);
}

/** A token that several of the accounts hold counts once, as the first listed of them holds it. */
export function selectAccountValuationHoldings(
  accountIds: AccountIds,
  holdings: Iterable<WalletTokenRow>,
  tokensById: TokensById,
  network?: Network,
): Map<string, WalletTokenRow> {
  // A string has its own `indexOf`, which would match part of an id, so a single id is wrapped in
  // a list.
  const ids = typeof accountIds === 'string' ? [accountIds] : accountIds;
  const selected = new Map<string, { rank: number; holding: WalletTokenRow }>();
  for (const holding of holdings) {
    const rank = ids.indexOf(holding.wallet_account_id);
    if (rank === -1) continue;
    // With a network given, a holding whose token has no row is dropped here; without one it stays
    // and is valued at 0.
    if (network && tokensById.get(holding.token_id)?.network !== network) continue;
    const kept = selected.get(holding.token_id);
    // For accounts a and b, b's row met first is kept at rank 1 until a's row at rank 0 replaces
    // it, even if a's balance is smaller or empty. Equal ranks keep the earlier row.
    if (!kept || rank < kept.rank) selected.set(holding.token_id, { rank, holding });
  }
  return new Map([...selected].map(([tokenId, { holding }]) => [tokenId, holding]));
}

/**
 * Adds up the holdings as given, duplicates included; selecting one per token is up to the caller.
 */
export function sumWalletTokensInUSD(holdings: Iterable<WalletTokenRow>, tokens: Tokens): number {
  let total = 0;
  for (const holding of holdings) total += calcWalletTokenInUSD(holding, tokens);
  return total;
}

export function calcAccountTotalInUSD(
  accountIds: AccountIds,
  holdings: Iterable<WalletTokenRow>,
  tokens: Tokens,
  network?: Network,
): number {
  const tokensById = toIndex(tokens);
  const selected = selectAccountValuationHoldings(accountIds, holdings, tokensById, network);
  return sumWalletTokensInUSD(selected.values(), tokensById);
}
