import { useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { NetworkConfigs } from '@/config/networkConfigs';
import { appState } from '@/platform/app-state/appState';
import { formatWalletLabel } from '@/ui/format/walletLabels';
import { useT } from '@/ui/i18n/t';
import type { SwapQuoteRequest } from '../service/swapRecords';
import type { NativeSwapController } from './nativeSwapController';
import { findBalanceNotice, findInputError, listAmountPresets } from './swapAmountChecks';
import { toSwapUnits } from './swapInput';
import { useNativeSwapExecution } from './useNativeSwapExecution';
import { useReferenceQuote } from './useReferenceQuote';
import { useSwapBalance } from './useSwapBalance';
import { useSwapForm } from './useSwapForm';
import { useSwapTokens } from './useSwapTokens';
import { useSwapTrade } from './useSwapTrade';

/** All state of one swap page. `overlayOpen`: something lies over its form. */
export function useNativeSwapController(
  kind: 'home' | 'token',
  focused: boolean,
  overlayOpen: boolean,
): NativeSwapController {
  const { selection, network, chainId, catalog, unavailable, ...offer } = useSwapTokens(kind);
  const { selectedWallet, selectedAccount, selectedWalletSuffix } = selection;
  const t = useT();
  const accountAddress = selectedAccount?.address ?? '';
  const form = useSwapForm(offer.scopeKey, offer.start);
  const { src, dst, amount, slippageBps } = form;

  const units = toSwapUnits(amount, src?.decimals);
  const buildRequest = (paid: bigint): SwapQuoteRequest | null =>
    chainId !== null && accountAddress && src && dst && !unavailable
      ? {
          chainId,
          walletAddress: accountAddress,
          src: src.address,
          dst: dst.address,
          amount: paid.toString(),
          slippageBps,
        }
      : null;
  const request = units === null ? null : buildRequest(units);
  const tradeKey = JSON.stringify([
    offer.scopeKey,
    accountAddress,
    src?.address,
    dst?.address,
    units?.toString(),
    slippageBps,
  ]);

  const userId = useSyncExternalStore(subscribeWalletCoreSessionScope, getUserId);
  const execution = useNativeSwapExecution({
    userId,
    contextKey: tradeKey,
    isFocused: focused,
  });
  const { state, busy } = execution;
  const isSwapOpen = state.status !== 'idle' && !state.requiresRequote;

  const { hasLookFailed, lastEnded } = execution;
  const standing = isSwapOpen || hasLookFailed ? 'open' : lastEnded;
  const balance = useSwapBalance(network, accountAddress, src, standing);
  const inputError = findInputError(amount, src, balance.data);
  const isAppActive = useSyncExternalStore(appState.subscribe, appState.current) === 'active';
  const isFormInSight = focused && isAppActive && !overlayOpen && !busy && !isSwapOpen;
  const trade = useSwapTrade({
    key: tradeKey,
    request,
    srcToken: src,
    dstToken: dst,
    isMinimumSupported: catalog.capabilities?.executionMinAmountSupported === true,
    execution,
    isFormInSight,
    isSound: inputError === null,
  });
  const canStartTrade =
    isFormInSight && request !== null && inputError === null && !trade.preparingReview;
  const isRateWanted = focused && amount === '' && src !== null;
  const reference = useReferenceQuote(
    isRateWanted ? buildRequest(10n ** BigInt(src.decimals)) : null,
    { src, dst },
  );
  const presetOptions = listAmountPresets(src, balance.data);

  return {
    walletName: selectedWallet
      ? formatWalletLabel(selectedWalletSuffix ?? 'A', selectedWallet.name, t)
      : '',
    accountAddress,
    network,
    config: network && NetworkConfigs[network],

    tokens: offer.tokens,
    pickerScopeKey: offer.scopeKey,
    lookupToken: offer.lookupToken,
    srcToken: src,
    dstToken: dst,
    srcAddress: src?.address ?? '',
    dstAddress: dst?.address ?? '',
    selectToken: form.selectToken,
    reverseTokens: form.reverse,
    canAddToAssets: (token) =>
      token !== null && !token.isNative && !offer.assetAddresses.has(token.address.toLowerCase()),

    amount,
    setAmount: form.setAmount,
    inputError,
    balance: balance.data?.balance ?? null,
    balanceError: balance.isError,
    refreshBalance: balance.refresh,
    balanceNotice: findBalanceNotice(units, src, balance.data),
    presetOptions,
    selectedPreset: form.percent,
    applyAmountPreset: (percent) => {
      const preset = presetOptions.find((option) => option.percent === percent);
      if (preset?.value) form.applyPreset(percent, preset.value);
    },
    slippageBps,
    setSlippageBps: form.setSlippageBps,

    quote: trade.quote,
    quoting: trade.quoting,
    expired: trade.expired,
    quoteDeadline: trade.deadline,
    reference,

    unavailable,
    catalogError: catalog.error,
    requestError: trade.requestError,
    loading: catalog.loading,
    busy,
    refresh: catalog.refresh,

    canStartTrade,
    openTrade: async () => {
      if (canStartTrade) await trade.openTrade();
    },
    preparingReview: trade.preparingReview,
    review: trade.review,
    closeTrade: trade.closeTrade,
    confirmTrade: trade.confirmTrade,

    resume: () => ended(execution.resume()),
    recover: () => ended(execution.recover()),
    readRebroadcastReview: () => execution.getRebroadcastReview().catch(() => null),
    reviewScopeKey: execution.key,
    // Terms that have run out keep nothing from being mined: this is how a swap that never reached
    // a node goes on.
    rebroadcast: (txHash) =>
      ended(execution.rebroadcast({ expectedTxHash: txHash, allowExpired: true })),
    execution,
  };
}

function getUserId(): string {
  return getWalletCoreSessionScope().accountId ?? '';
}

/** Failures show through the execution's own error. */
async function ended(operation: Promise<unknown>): Promise<void> {
  await operation.catch(() => undefined);
}
