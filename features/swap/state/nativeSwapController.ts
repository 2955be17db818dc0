import type { Network } from '@/config/network';
import type { NetworkConfig } from '@/config/networkRecords';
import type { BitgetSwapReview } from '../execution/bitgetSwapReview';
import type { SwapRebroadcastReview } from '../execution/swapRebroadcastReview';
import type { SwapPickerToken } from '../rules/buildSwapPickerTokens';
import type { SwapQuote, SwapToken } from '../service/swapRecords';
import type { SwapMessageKey } from './swapMessageKeys';
import type { NativeSwapExecution } from './useNativeSwapExecution';

export type SwapSide = 'src' | 'dst';

export interface SwapAmountPreset {
  percent: number;
  /** What it puts into the amount field; null when that would be nothing. */
  value: string | null;
}

/** All that the swap screen draws from. None of its operations rejects. */
export interface NativeSwapController {
  /** May be empty. */
  walletName: string;
  /** Empty when there is none. */
  accountAddress: string;
  network: Network | null;
  config: NetworkConfig | null;

  /** The picker's list; an entry without `decimals` is looked up before it can be chosen. */
  tokens: readonly SwapPickerToken[];
  /** Another key, another list. */
  pickerScopeKey: string;
  lookupToken?: (address: string, signal: AbortSignal) => Promise<SwapToken>;
  srcToken: SwapToken | null;
  dstToken: SwapToken | null;
  /** "" when there is none. */
  srcAddress: string;
  dstAddress: string;
  selectToken: (side: SwapSide, token: SwapToken) => void;
  reverseTokens: () => void;
  canAddToAssets: (token: SwapToken | null) => boolean;

  amount: string;
  setAmount: (text: string) => void;
  inputError: SwapMessageKey | null;
  /** Of the token paid, in base units; null while unknown. */
  balance: bigint | null;
  balanceError: boolean;
  refreshBalance: () => void;
  balanceNotice: SwapMessageKey | null;
  presetOptions: readonly SwapAmountPreset[];
  /** The preset that the amount came from. */
  selectedPreset: number | null;
  applyAmountPreset: (percent: number) => void;
  slippageBps: number;
  setSlippageBps: (basisPoints: number) => void;

  quote: SwapQuote | null;
  quoting: boolean;
  expired: boolean;
  /** When the quote runs out, in milliseconds since the Unix epoch; the countdown line ticks by itself. */
  quoteDeadline: number | null;
  /** For the rate line while there is no quote. */
  reference: SwapQuote | null;

  /** Why nothing can be swapped here. */
  unavailable: SwapMessageKey | null;
  catalogError: SwapMessageKey | null;
  requestError: SwapMessageKey | null;
  loading: boolean;
  busy: boolean;
  refresh: () => void;

  canStartTrade: boolean;
  openTrade: () => Promise<void>;
  preparingReview: boolean;
  review: BitgetSwapReview | null;
  closeTrade: () => void;
  confirmTrade: () => Promise<void>;

  resume: () => Promise<void>;
  recover: () => Promise<void>;
  readRebroadcastReview: () => Promise<SwapRebroadcastReview | null>;
  /** Another key, another scope: a review read under the old one counts no more. */
  reviewScopeKey: string;
  rebroadcast: (txHash: string) => Promise<void>;
  execution: NativeSwapExecution;
}
