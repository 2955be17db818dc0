/** Decimal text, as are all amounts and prices here. Times are whole seconds unless they are text. */
type DecimalText = string;

export interface PairEvidence {
  /** The pair that is expected; the rest is what the chain answered. */
  address: string;
  token0: string;
  token1: string;
  reserve0: DecimalText;
  reserve1: DecimalText;
  updatedAt: number;
  factory: string;
  /** The pair that the factory lists for the two tokens. */
  factoryPair: string;
}

export interface FeedRound {
  roundId: DecimalText;
  /** Signed. */
  answer: DecimalText;
  startedAt: number;
  updatedAt: number;
  answeredInRound: DecimalText;
}

export interface PoolEvidence {
  address: string;
  token0: string;
  token1: string;
  factory: string;
  factoryPool: string;
  fee: number;
  liquidity: DecimalText;
  /** Square root of the price token1/token0 in raw units, with 96 fractional bits. */
  sqrtPriceX96: DecimalText;
  unlocked: boolean;
}

/** What the contracts of the core market answered at one block. */
export interface BscCoreMarketEvidence {
  chainId: number;
  blockNumber: DecimalText;
  blockTimestamp: number;
  decimals: {
    marudo: number;
    qorlx: number;
    wbnb: number;
    feed: number;
    usdt: number;
    usdtFeed: number;
  };
  marudoQorlx: PairEvidence;
  qorlxWbnb: PairEvidence;
  /** BNB in USD. */
  oracle: FeedRound;
  /** USDT in USD. */
  usdtOracle: FeedRound;
  v3: PoolEvidence;
}

/** A price that the market showed and nothing cross-checked. */
export interface TokenMarketReference {
  chainId: number;
  tokenAddress: string;
  priceUSD: DecimalText;
  /** ISO 8601. */
  observedAt: string;
}

export interface QorlxMarketReference extends TokenMarketReference {
  sourceBlock: DecimalText;
  quoteDepthUSD: DecimalText;
}

export interface BscCoreReference {
  status: 'verified' | 'untrusted';
  sourceBlock: DecimalText;
  observedAt: string;
  /** Prices are null unless verified. */
  marudo: DecimalText | null;
  qorlx: DecimalText | null;
  deviationBps: DecimalText;
  quoteDepthUSD: DecimalText;
  crossCheckPriceUSD: DecimalText;
}

export interface BscCoreMarketVerification {
  reference: BscCoreReference | null;
  qorlxMarketReference: QorlxMarketReference;
}

/** Kept in a core token's row, as `bscCoreQuote` of its `ext`. */
export interface BscCoreQuote {
  chainId: number;
  tokenAddress: string;
  priceUSD: DecimalText | null;
  referenceUSD: DecimalText | null;
  sourceBlock: DecimalText | null;
  observedAt: string;
  status: BscCoreReference['status'] | 'unavailable';
  source:
    | 'verified-v2-reference'
    | 'verified-contract-provider'
    | 'untrusted-pool-reference'
    | 'unavailable';
  deviationBps: DecimalText | null;
  quoteDepthUSD: DecimalText | null;
  marudoMarketReference?: TokenMarketReference | null;
  qorlxMarketReference?: QorlxMarketReference | null;
}
