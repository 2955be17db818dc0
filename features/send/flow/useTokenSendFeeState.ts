/*
 * Works out the fee of a drafted transfer in two stages: the network's quotes, then a gas estimate
 * made with the prices of the chosen level. The main hook lets the second stage start once the
 * first is ready, then merges both into one fee and one status. Each stage stores its answer
 * together with the request object it was made for, and the answer counts only while that same
 * object is current. The quotes request is itself part of the estimate request, so a retry renews
 * the estimate too.
 */
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { Network } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import type { TokenRow } from '@/wallet/db/schema';
import type { FeeLevel, NetworkFeeSelection, NetworkFees } from '@/wallet/transferFee';
import { resolveNetworkFeeUsdApprox } from '../feeAmounts';
import type { FeePrices } from '../fees/baseFeeQuote';
import { loadNetworkFee } from '../loadNetworkFee';
import { useNetworkFeeStore } from '../networkFeeStore';
import { resolveFeeQuoteFromStore } from '../rules/feeQuote';
import { resolveDefaultFeeSelectionState, resolveFeeSelectionState } from '../rules/feeSelection';
import { isNativeTransferToken } from '../rules/isNativeTransferToken';
import type { FeeStatus } from '../rules/sendForm';
import type { TransferDraft } from '../transferDraft';
import { type FeeEstimate, loadFeeEstimate } from './feeEstimate';
import { useTokenSendNativeGasToken } from './sendSelectors';
import { useStableRecord } from './useStableRecord';

type FeeStateInput = Pick<TransferDraft, 'network' | 'fromAccount' | 'toAddress'> & {
  transferToken: TransferDraft['token'];
  sendAmount: string;
};

export interface TokenSendFeeState {
  nativeGasToken: TokenRow | undefined;
  networkFees: Partial<Record<Network, NetworkFees>>;
  isFeeSheetOpen: boolean;
  setIsFeeSheetOpen: (isOpen: boolean) => void;
  selectedFeeLevel: FeeLevel;
  customGasParams: FeePrices | null;
  estimatedGas: bigint | undefined;
  /** What the transfer would pay; absent while that can't be told. */
  feeResult: NetworkFeeSelection | undefined;
  feeStatus: FeeStatus;
  retryFee: () => void;
  canRetryFee: boolean;
  isFeeLoading: boolean;
  /** What must stay in the sender's account, in the smallest unit of the network's coin. */
  minimumReserve: bigint | undefined;
  /** Paid on top and already part of `feeResult`: the fee sheet prices its levels with it. */
  ataCreationRent: bigint;
  networkFeeUsdApprox: string | null;
  handleFeeSelect: (selection: NetworkFeeSelection) => void;
}

/**
 * Counted from the last change to the estimate request, because each change clears the timer.
 */
const ESTIMATE_DELAY_MS = 300;
/**
 * 'insufficient-funds' is left out: asking again does nothing for the balance.
 */
const RETRYABLE: readonly FeeStatus[] = ['network-error', 'unavailable', 'extra-fee-error'];

/** Everything that the send screen knows of the fee of the transfer being drafted. */
export function useTokenSendFeeState(transfer: FeeStateInput): TokenSendFeeState {
  const { network } = transfer;
  const nativeGasToken = useTokenSendNativeGasToken(network);
  const networkFees = useNetworkFeeStore((state) => state.networkFees);
  const [isFeeSheetOpen, setIsFeeSheetOpen] = useState(false);
  const [retries, setRetries] = useState(0);
  const [choice, setChoice] = useState({ network, ...resolveDefaultFeeSelectionState() });
  // A choice counts only on the network it was made for. After a switch from BSC to Ethereum the
  // default applies from the very first draw, and back on BSC the old choice returns unless
  // another was made in between.
  const selection = choice.network === network ? choice : resolveDefaultFeeSelectionState();
  const { selectedFeeLevel, customGasParams } = selection;

  // Raising `retries` gives a new request object although the network is the same, and that is
  // what makes a retry load again.
  const quotes = useStableRecord({ network, retries });
  const quoteStatus = useQuoteStatus(quotes);
  // These may be missing while the store has no quotes for the network. They are part of the
  // estimate request, so a new price leads to a new estimate.
  const prices =
    selectedFeeLevel === 'custom'
      ? customGasParams
      : network && networkFees[network]?.[selectedFeeLevel];
  const estimate = useFeeEstimate(transfer, prices, quotes, quoteStatus === 'ready');

  // Until an estimate is there, gas and reserve are undefined and the extra fee counts as 0n.
  const { gas: estimatedGas, extraNativeFee = 0n, minimumReserve } = estimate ?? {};
  const feeResult =
    resolveFeeQuoteFromStore({
      network,
      estimatedGas,
      networkFees,
      selectedFeeLevel,
      customGasParams,
      extraNativeFee,
    }) ?? undefined;
  const feeStatus = resolveFeeStatus(quoteStatus, estimate, feeResult);

  return {
    nativeGasToken,
    networkFees,
    isFeeSheetOpen,
    setIsFeeSheetOpen,
    selectedFeeLevel,
    customGasParams,
    estimatedGas,
    feeResult,
    feeStatus,
    retryFee: () => setRetries((count) => count + 1),
    canRetryFee: RETRYABLE.includes(feeStatus),
    isFeeLoading: feeStatus === 'loading-network-fee' || feeStatus === 'estimating-gas',
    minimumReserve,
    ataCreationRent: extraNativeFee,
    networkFeeUsdApprox: resolveNetworkFeeUsdApprox({
      feeCost: feeResult?.cost,
      nativeGasTokenPriceInUsd: nativeGasToken?.price_in_usd,
      nativeGasTokenDecimals: nativeGasToken?.decimals,
    }),
    handleFeeSelect: (chosen) => setChoice({ network, ...resolveFeeSelectionState(chosen) }),
  };
}

type QuoteStatus = 'ready' | 'loading-network-fee' | 'network-error' | 'unsupported';

interface QuoteRequest {
  network: Network | null;
  retries: number;
}

/** Loads the network's quotes for each new request. */
function useQuoteStatus(request: QuoteRequest): QuoteStatus {
  const [outcome, setOutcome] = useState<{ request: QuoteRequest; status: QuoteStatus }>();
  useEffect(() => {
    const { network } = request;
    if (!network || !hasQuotes(network)) return;
    let isAbandoned = false;
    void loadNetworkFee({ network }).then((load) => {
      if (load.kind === 'error') {
        captureError(load.error, { module: 'token-send', action: 'load-network-fee', network });
      }
      const status = load.kind === 'loaded' ? 'ready' : 'network-error';
      // A load that was overtaken still reports its error, but it must not replace the outcome of
      // a newer request.
      if (!isAbandoned) setOutcome({ request, status });
    });
    return () => {
      isAbandoned = true;
    };
  }, [request]);

  const { network } = request;
  if (!network) return 'unsupported';
  // Tron prices a transfer as a whole.
  if (isTron(network)) return 'ready';
  if (!hasQuotes(network)) return 'unsupported';
  // Comparing the requests here, instead of clearing the outcome in the effect, lets the first
  // draw with a new request say that it is loading. Otherwise the old status would show once more.
  return outcome?.request === request ? outcome.status : 'loading-network-fee';
}

function hasQuotes(network: Network): boolean {
  return isEvm(network) || isSolana(network) || isPi(network);
}

/** Estimates once the draft has stood still for a moment; nothing until the estimate is there. */
function useFeeEstimate(
  { network, transferToken, fromAccount, toAddress, sendAmount }: FeeStateInput,
  prices: FeePrices | null | undefined,
  quotes: QuoteRequest,
  isReady: boolean,
): FeeEstimate | undefined {
  // The record holds single values rather than the account and token rows, so a row that is
  // replaced with equal contents doesn't restart the wait. `quotes` and `isReady` are in it to
  // start a new run when the draft itself hasn't changed.
  const request = useStableRecord({
    quotes,
    isReady,
    network,
    fromAddress: fromAccount?.address,
    contractAddress: transferToken?.address,
    decimals: transferToken?.decimals,
    is_native: isNativeTransferToken(transferToken),
    toAddress,
    sendAmount,
    gasPrice: prices?.gasPrice,
    maxFeePerGas: prices?.maxFeePerGas,
    maxPriorityFeePerGas: prices?.maxPriorityFeePerGas,
  });
  const [outcome, setOutcome] = useState<{ request: typeof request; estimate: FeeEstimate }>();
  useEffect(() => {
    const { quotes: _, isReady, network, fromAddress, contractAddress, decimals } = request;
    if (!isReady || !network || !fromAddress) return;
    // The test is for undefined and not for falsy values, since a token with 0 decimals must still
    // be estimated.
    if (contractAddress === undefined || decimals === undefined) return;
    const run = new AbortController();
    const timer = setTimeout(async () => {
      // The checked constants are spread over the request because their narrowed types don't carry
      // over to the fields of `request`.
      const transfer = { ...request, network, fromAddress, contractAddress, decimals };
      const estimate = await loadFeeEstimate(transfer, run.signal);
      if (!run.signal.aborted) setOutcome({ request, estimate });
    }, ESTIMATE_DELAY_MS);
    // Within the 300 ms, clearing the timer means that the estimate never starts. Later the abort
    // signals the running one and keeps its late answer out of the state.
    return () => {
      clearTimeout(timer);
      run.abort();
    };
  }, [request]);
  return outcome?.request === request ? outcome.estimate : undefined;
}

function resolveFeeStatus(
  quoteStatus: QuoteStatus,
  estimate: FeeEstimate | undefined,
  feeResult: NetworkFeeSelection | undefined,
): FeeStatus {
  // The earliest stage that isn't finished names the status. After that a problem outranks the
  // fee: a Tron transfer with too little balance is 'insufficient-funds' although its `feeResult`
  // exists. 'unavailable' is left for an estimate without a problem from which no fee could be
  // worked out.
  if (quoteStatus !== 'ready') return quoteStatus;
  if (!estimate) return 'estimating-gas';
  return estimate.problem ?? (feeResult ? 'ready' : 'unavailable');
}
