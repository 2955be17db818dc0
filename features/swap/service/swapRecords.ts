/** How catalog and quotes write a network's own coin. */
export const SWAP_NATIVE_ADDRESS = '0xeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeee';

export interface SwapRequestOptions {
  /** Throws once the caller's scope has gone stale. */
  requireCurrent?: () => void;
  signal?: AbortSignal;
}

export interface SwapToken {
  chainId: number;
  /** In any letter case. */
  address: string;
  symbol: string;
  name: string;
  decimals: number;
  isNative: boolean;
  /** The token keeps a part of every transfer. */
  isFoT?: boolean;
  /** As the service gives it: `bitgetTokenIcon` tells whether it may be shown. */
  logoURI?: string;
}

export interface SwapCapabilities {
  provider: 'bitget-wallet-x';
  mode: 'instruction';
  enabled: boolean;
  reasonCode: string | null;
  chainIds: readonly number[];
  /** Where a token may be looked up by its contract. */
  tokenLookupChainIds: readonly number[];
  transactionPreviewChainIds: readonly number[];
  executionChainIds: readonly number[];
  nativePreviewChainIds: readonly number[];
  /** Instructions may be asked for with a least amount. */
  executionMinAmountSupported: boolean;
  quoteTtlSeconds: number;
  platformFeeBps: 0;
}

/** Amounts are decimal texts in the token's base units. */
export interface SwapQuoteRequest {
  chainId: number;
  walletAddress: string;
  src: string;
  dst: string;
  amount: string;
  slippageBps: number;
  /** Set when a quote ran out or its terms are renewed. */
  fresh?: boolean;
}

export interface SwapQuote {
  id: string;
  provider: 'bitget-wallet-x';
  chainId: number;
  walletAddress: string;
  srcToken: SwapToken;
  dstToken: SwapToken;
  amount: string;
  dstAmount: string;
  minDstAmount: string;
  slippageBps: number;
  quotedAt: string;
  expiresAt: string;
  gasEstimate: string | null;
  platformFeeBps: number;
  priceImpactBps: number | null;
  warnings: readonly string[];
}

export interface SwapProviderFee {
  feeSymbol: string;
  feeRate: string;
  feeDueAmount: string;
}

export interface SwapPreview {
  quoteId: string;
  chainId: number;
  platformFeeBps: number;
  router: string;
  outAmount: string;
  minAmount: string;
  providerFee: SwapProviderFee;
  expiresAt: string;
}

/** The unsigned router transaction for a quote. Nothing here has been checked against its calldata. */
export interface BitgetSwapInstruction {
  quote: SwapQuote;
  preview: SwapPreview;
  transaction: {
    chainId: number;
    from: string;
    to: string;
    /** Wei, as a decimal text. */
    value: string;
    data: string;
  };
}
