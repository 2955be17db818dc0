/*
 * Joins the draft, the wallet session and the fee state into one object for the send screen. Data
 * runs one way through a render: draft and cached rows feed the balance, recipient and fee hooks,
 * their results feed the validation, and its verdict feeds the confirm flow. The two input
 * handlers close the circle by writing a new amount to the draft store, which renders the hook
 * again.
 */
import { NetworkConfigs } from '@/config/networkConfigs';
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { estimateTokenAmountInUsd } from '@/wallet/cache/tokenValuation';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { useAppStore } from '@/wallet/store/appStore';
import { shouldRequireMnemonicBackup } from '@/wallet/vault/walletNames';
import {
  useTokenSendCachedTransferToken,
  useTokenSendCachedWalletToken,
  useTokenSendSenderWallet,
} from '../flow/sendSelectors';
import { useTokenSendConfirmFlow } from '../flow/useTokenSendConfirmFlow';
import { useTokenSendFeeState } from '../flow/useTokenSendFeeState';
import { describeOwnAccount } from '../recipients/recipientTag';
import { resolveMaxSendAmount } from '../rules/maxSendAmount';
import { getSendAmountDecimals, sanitizeSendAmountInput } from '../rules/sendAmount';
import { validateSendForm } from '../rules/sendForm';
import { setTokenSendAmount, useTransferTokenStore } from '../transferDraft';
import { formatAmountUsdApprox } from './amountTexts';
import { buildSendFormMessages } from './sendFormMessages';
import { useSendBalance } from './useSendBalance';
import { useSendRecipient } from './useSendRecipient';

/**
 * Taken from the return value, so a field added there needs no second declaration.
 */
export type TokenSendController = ReturnType<typeof useTokenSendScreenController>;

/** All that the send screen shows and does. It works on the draft as it finds it. */
export function useTokenSendScreenController() {
  const t = useT();
  const draft = useTransferTokenStore();
  const { network, token: transferToken, amount: sendAmount, fromAccount, toAddress } = draft;
  const accounts = useWalletSessionWalletAccounts();
  const wallets = useWalletSessionWallets();
  const aiTradingBetaEnabled = useAppStore((state) => state.aiTradingBetaEnabled);
  const pricedToken = useTokenSendCachedTransferToken(network, transferToken);
  const senderWallet = useTokenSendSenderWallet(fromAccount);
  // This hook and the next pick their own fields from the draft, so the typed amount is no part of
  // the requests they make.
  const balance = useSendBalance(draft);
  const recipient = useSendRecipient(draft);

  // Fee, validation and confirm flow all receive this same set, so within one render they judge
  // the same values.
  const transfer = { network, transferToken, fromAccount, toAddress, sendAmount };
  const fee = useTokenSendFeeState(transfer);
  const { feeResult, feeStatus, nativeGasToken, minimumReserve, estimatedGas, retryFee } = fee;
  const nativeGasBalance = useTokenSendCachedWalletToken(fromAccount, nativeGasToken);

  // Until the fee token is known, the network's configured symbol names the fee coin; without a
  // network it is empty.
  const messages = buildSendFormMessages(t, {
    symbol: transferToken?.symbol ?? '',
    gasSymbol: nativeGasToken?.symbol ?? (network ? NetworkConfigs[network].symbol : ''),
  });
  const formValidation = validateSendForm({
    ...transfer,
    feeStatus,
    feeResult,
    balance,
    nativeGasBalance,
    nativeGasToken,
    minimumReserve,
    messages,
  });
  const confirmFlow = useTokenSendConfirmFlow({
    ...transfer,
    aiTradingBetaEnabled,
    feeResult,
    estimatedGas,
    retryFee,
    needsBackup: shouldRequireMnemonicBackup(senderWallet),
    formValidation,
  });

  // On a shared name the later entry wins: transfer fields over those of the fee and confirm
  // hooks, and the fields written out below over all the spreads.
  return {
    ...fee,
    ...confirmFlow,
    ...transfer,
    ...recipient,
    senderDisplayName: fromAccount
      ? describeOwnAccount(fromAccount, { accounts, wallets, t })
      : undefined,
    formattedAvailableBalance: formatSendAvailableBalance(balance?.uiBalance),
    amountUsdApprox: formatAmountUsdApprox(
      estimateTokenAmountInUsd(sendAmount || '0', pricedToken),
    ),
    canConfirm: formValidation.valid,
    /** Nothing while the form is valid. */
    validationMessage: formValidation.valid ? undefined : formValidation.message,
    // Typed text is cut to what the token's decimals permit before it is stored, so the draft
    // never holds the raw input from here.
    handleSendAmountChange: (text: string) =>
      setTokenSendAmount(sanitizeSendAmountInput(text, getSendAmountDecimals(transferToken))),
    // Fills in the largest amount the rules grant. When there is none, the draft stays as it is
    // and a toast tells why; during fee loading the text for a missing fee asks for patience
    // instead of reporting a failure.
    handlePressAll: () => {
      const max = resolveMaxSendAmount({
        balance,
        transferToken,
        feeResult,
        minimumReserve,
        errorUnableFetchBalance: messages.unableFetchBalance,
        errorUnableFetchFee: fee.isFeeLoading
          ? messages.loadingNetworkFee
          : messages.unableFetchFee,
      });
      // Spreading false adds no key, so while the fee loads the toast carries no error action.
      if (max.kind === 'value') setTokenSendAmount(max.amount);
      else showToast({ message: max.message, ...(!fee.isFeeLoading && { action: 'error' }) });
    },
  };
}
