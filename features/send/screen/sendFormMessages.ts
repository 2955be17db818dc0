/*
 * Translates up front the texts that the send form's validation can pick from, so that the rules
 * receive finished strings and need no translator. The caller supplies the two symbols, and the
 * result is a plain record keyed by the kind of problem.
 */
import type { Translate } from '@/ui/i18n/t';
import type { SendFormMessages } from '../rules/sendForm';

interface FormSymbols {
  /** Of the token to send. */
  symbol: string;
  /** Of the coin in which the network takes its fees. */
  gasSymbol: string;
}

/**
 * Only the last three texts take a symbol. For a token TKN on a network with fees in ETH,
 * insufficientTokenForAmount names TKN, while insufficientGasBalance names ETH.
 */
export function buildSendFormMessages(
  t: Translate,
  { symbol, gasSymbol }: FormSymbols,
): SendFormMessages {
  return {
    invalidAmount: t('token.send.invalidAmount'),
    missingToken: t('token.send.missingToken'),
    missingSender: t('token.send.missingSender'),
    missingNetwork: t('token.send.missingNetwork'),
    missingRecipient: t('token.send.missingRecipient'),
    loadingNetworkFee: t('token.send.loadingNetworkFee'),
    estimatingGas: t('token.send.estimatingGas'),
    networkFeeFailed: t('token.send.networkFeeFailed'),
    gasEstimateFailed: t('token.send.gasEstimateFailed'),
    transferReverted: t('token.send.transferReverted'),
    extraFeeFailed: t('token.send.extraFeeFailed'),
    unsupportedNetwork: t('token.send.unsupportedNetwork'),
    unableFetchBalance: t('web3.rpcRequest.unableFetchBalance'),
    unableFetchFee: t('web3.rpcRequest.unableFetchFee'),
    insufficientNativeWithGas: t('token.send.insufficientNativeWithGas', { symbol }),
    insufficientTokenForAmount: t('token.send.insufficientTokenForAmount', { symbol }),
    insufficientGasBalance: t('token.send.insufficientGasBalance', { symbol: gasSymbol }),
  };
}
