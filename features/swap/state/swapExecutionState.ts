import type { StoreApi } from 'zustand/vanilla';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import type { Authenticate } from '@/wallet/signing/walletAuthorization';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { BitgetSwapReview } from '../execution/bitgetSwapReview';
import type { RebroadcastArgs } from '../execution/rebroadcastSwapTransaction';
import type { SwapOutcome } from '../execution/swapOutcome';
import type { SwapRebroadcastReview } from '../execution/swapRebroadcastReview';
import type { SwapQuote } from '../service/swapRecords';
import type { ActiveSwap, SwapPair } from './activeSwap';
import type { ScopeInput } from './executionScope';
import type { QuoteSource } from './swapPreparation';

export interface SwapExecutionInput extends ScopeInput {
  authenticate: Authenticate;
  /** Clears the address of stuck transactions. */
  beforeSend: (scope: EvmRecoveryScope, turn: EvmSendTurn) => Promise<void>;
  /** Closes what the user is told when that has failed. */
  dismissRecoveryError: () => void;
  /** Closes whatever the two above ask the user. */
  cancelPrompts: () => void;
}

export type ShownSwapOutcome = SwapOutcome | { status: 'idle'; txHash?: undefined };

export interface SwapExecutionState {
  /** The execution key that the rest belongs to. */
  key: string;
  state: ShownSwapOutcome;
  /** Its message is a public code. */
  error: Error | null;
  busy: boolean;
  confirmPhase: 'checking' | 'authorizing' | 'submitting' | null;
  currentSwap: ActiveSwap | null;
  /** The user is asked to prove the address. */
  ownershipNotice: boolean;
  /** Something was sent, and nobody knows what became of it. */
  hasLookFailed: boolean;
  /** The last transaction that was found to have ended: the balance is another one. */
  lastEnded: string | undefined;
}

export interface SwapExecution {
  store: StoreApi<SwapExecutionState>;
  update: (input: SwapExecutionInput) => void;
  /** The user has the screen in front again. */
  enter: () => void;
  /** The same look, which rejects when it fails. */
  lookQuietly: () => Promise<void>;
  /** Another app is in front, or another page. */
  leave: (isPageLeft?: boolean) => void;
  /** Looks how the shown swap is doing. False when this is no time for it. */
  poll: () => boolean;
  operations: SwapOperations;
}

/** One at a time: "SWAP_BUSY". Each rejects with a public code. */
export interface SwapOperations {
  preloadTradeInputs: () => void;
  prefetchTrade: (quote: SwapQuote) => void;
  prepareTrade: (
    getQuote: QuoteSource,
    shown: SwapQuote | null,
    requireOpen: () => void,
  ) => Promise<BitgetSwapReview>;
  /** `isMinimumSupported`: the service takes a least amount for a renewed instruction. */
  confirmTrade: (
    review: BitgetSwapReview,
    pair: SwapPair,
    isMinimumSupported: boolean,
  ) => Promise<void>;
  resume: () => Promise<SwapOutcome | null>;
  recover: () => Promise<SwapOutcome | null>;
  rebroadcast: (args: RebroadcastArgs) => Promise<SwapOutcome | null>;
  getRebroadcastReview: () => Promise<SwapRebroadcastReview | null>;
  finishOwnershipNotice: (hasAgreed: boolean) => void;
  /** Begins no further step. What was sent stays in sight. */
  cancel: () => void;
}

export const IDLE_SWAP: ShownSwapOutcome = { status: 'idle' };

export const IDLE_EXECUTION: Omit<SwapExecutionState, 'key'> = {
  state: IDLE_SWAP,
  error: null,
  busy: false,
  confirmPhase: null,
  currentSwap: null,
  ownershipNotice: false,
  hasLookFailed: false,
  lastEnded: undefined,
};
