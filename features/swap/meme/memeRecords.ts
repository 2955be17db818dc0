import type { MemeAsset, MemeChain } from '../rules/memeAsset';

/** Prices and values are in US dollars. */
export interface MemeToken {
  chain: MemeChain;
  contract: string;
  symbol: string;
  /** May be empty. */
  name: string;
  price: number | null;
  /** As a fraction: 0.05 is a rise of 5 %. */
  change_24h: number | null;
  turnover_24h: number | null;
  market_cap: number | null;
  liquidity: number | null;
}

export interface MemeCandle {
  /** Whole seconds since the Unix epoch. */
  ts: number;
  open: number;
  high: number;
  low: number;
  close: number;
  turnover?: number | null;
}

export interface MemeCapabilities {
  enabled: boolean;
  liveTrades: boolean;
  extendedCandles: boolean;
}

export type MemeSide = 'buy' | 'sell';

/** Amounts are decimal texts. */
export interface MemeEstimate extends MemeAsset {
  side: MemeSide;
  input: string;
  output: string;
  expiresAt: string;
}

export interface MemeTrade extends MemeAsset {
  side: MemeSide;
  amount: string;
  price: string;
  txHash: string;
  /** Tells apart the trades of one transaction. */
  index: number;
  /** Whole seconds since the Unix epoch. */
  timestamp: number;
}

/** The trades of a window of time. */
export interface MemeTradeSample {
  from: string;
  to: string;
  trades: readonly MemeTrade[];
}

export type MemeRankKind = 'hotpicks' | 'topGainers' | 'topLosers';

export const MEME_CANDLE_PERIODS = ['5m', '1h', '1d'] as const;
export const MEME_EXTENDED_CANDLE_PERIODS = ['1m', '5m', '15m', '1h', '4h', '1d'] as const;
export type MemeCandlePeriod = (typeof MEME_EXTENDED_CANDLE_PERIODS)[number];
