/*
 * Holds the state of the network fee sheet: which view is shown and what is typed in the custom
 * form. Choosing a quoted level prices it, reports it and closes the sheet; choosing custom
 * prefills the form and switches the view, and applying it validates first. Separately, the
 * current level's fee is reported through onLoad as quotes change.
 */
import { useEffect, useState } from 'react';
import type { Network } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import type { FeeLevel, NetworkFeeSelection, NetworkFees } from '@/wallet/transferFee';
import {
  type CustomFeeInputs,
  EMPTY_FEE_INPUTS,
  type FeePrices,
  prefillCustomFee,
  readCustomFee,
} from './customFee';
import { type FeeTransaction, getQuotePrice, priceQuote } from './feeCost';

export interface NetworkFeeActionSheetProps extends FeeTransaction {
  networkFees: Partial<Record<Network, NetworkFees>>;
  /** What is chosen so far. */
  level?: FeeLevel;
  /** Where the form of a custom fee starts from. */
  initialCustomGas?: FeePrices | null;
  isOpen: boolean;
  onClose: () => void;
  onSelectLevel?: (selection: NetworkFeeSelection) => void;
  /** Gets the current level's fee whenever it changes, also while the sheet is closed. */
  onLoad?: (selection: NetworkFeeSelection) => void;
}

export function useNetworkFeeActionSheetController(props: NetworkFeeActionSheetProps) {
  const { network, networkFees, level = 'fast', isOpen, onClose, onSelectLevel } = props;
  const t = useT();
  const [sheetView, setSheetView] = useState<'list' | 'custom'>('list');
  const [inputs, setInputs] = useState<CustomFeeInputs>(EMPTY_FEE_INPUTS);
  // Setting state during render makes React render again at once, so a reopened sheet starts at
  // the list. The check of sheetView is what ends the loop.
  if (!isOpen && sheetView !== 'list') setSheetView('list');

  const quotes = networkFees[network];
  useLoadedFee(props, level, quotes);

  const select = (selection: NetworkFeeSelection) => {
    onSelectLevel?.(selection);
    onClose();
  };
  return {
    sheetView,
    showList: () => setSheetView('list'),
    level,
    quotes,
    inputs,
    changeInput: (name: keyof CustomFeeInputs, text: string) =>
      setInputs((typed) => ({ ...typed, [name]: text })),
    choose: (chosen: FeeLevel) => {
      if (chosen === 'custom') {
        // Overwrites the fields of the current network on each visit to the form, while texts
        // belonging to other networks remain.
        setInputs({ ...inputs, ...prefillCustomFee(props, quotes, props.initialCustomGas) });
        setSheetView('custom');
        return;
      }
      const quote = quotes?.[chosen];
      // A missing quote and a price of zero both end in the toast, and the sheet stays open for
      // another try.
      if (getQuotePrice(quote)) select({ level: chosen, ...priceQuote(props, quote) });
      else showToast({ message: t('web3.rpcRequest.unableFetchFee'), action: 'error' });
    },
    applyCustomFee: () => {
      const fee = readCustomFee(props, quotes, inputs);
      // A string is the message key of a refusal; the form stays open with its texts intact.
      if (typeof fee === 'string') showToast({ message: t(fee), action: 'error' });
      else select(fee);
    },
  };
}

function useLoadedFee(
  props: NetworkFeeActionSheetProps,
  level: FeeLevel,
  quotes: NetworkFees | undefined,
): void {
  const { onLoad } = props;
  const fee = priceQuote(props, quotes?.[level]);
  // priceQuote builds a new object on each render, so the effect depends on its single values,
  // which compare equal when unchanged. onLoad is a dependency too: a caller passing a new
  // function each time gets a call after each render.
  const { cost, costStr, gasPrice, maxFeePerGas, maxPriorityFeePerGas } = fee;
  useEffect(() => {
    // A custom fee is reported through onSelectLevel when it is applied.
    if (level === 'custom') return;
    onLoad?.({ level, cost, costStr, gasPrice, maxFeePerGas, maxPriorityFeePerGas });
  }, [level, cost, costStr, gasPrice, maxFeePerGas, maxPriorityFeePerGas, onLoad]);
}
