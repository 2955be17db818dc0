/*
 * Turns the confirmation store into the layers over a page: scan indicator, request sheet, fee
 * editor, credential dialog and the notice of a wrong credential. The live state decides which
 * layers are open, while the last state that held a request supplies the contents of the sheet and
 * the fee editor. Taps go back through the methods of the confirmation, and their effect returns
 * as a new state of the store.
 */
import '@/ui/i18n/messages/browserConfirmation';
import '@/ui/i18n/messages/browserSecurity';
import '@/ui/i18n/messages/transferSheet';
import { useState } from 'react';
import { useStore } from 'zustand';
import { NetworkFeeActionSheetContainer } from '@/features/send/NetworkFeeActionSheetContainer';
import TxScanLoading from '@/payments/safety/TxScanLoading';
import type { WalletAccountIdentity } from '@/ui/cards/describeWalletAccount';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { resolveDappTransactionFeeState } from '../rules/dappTransactionFee';
import { describeFee } from './describeFee';
import { describeTransactionRequest } from './describeTransactionRequest';
import { TransactionConfirmation } from './TransactionConfirmation';
import type { DappBrowserConfirmation } from './useDappBrowserConfirmation';

interface DappConfirmationProps {
  confirmation: DappBrowserConfirmation;
  signingAccount: WalletAccountIdentity | null;
}

/** Everything that a page's request for a signature opens over the page. */
export function DappConfirmation({ confirmation, signingAccount }: DappConfirmationProps) {
  const t = useT();
  const state = useStore(confirmation.state);
  const isAsking = state.request !== null;
  // While the sheet slides out, it still shows what it was closed with.
  const [shown, setShown] = useState(state);
  // Setting state while rendering makes React render again at once, before anything is drawn; the
  // comparison ends the loop. With no request the copy is left alone, so it keeps the last state
  // that had one.
  if (isAsking && shown !== state) setShown(state);
  const [isFeeOpen, setIsFeeOpen] = useState(false);
  // The fee editor must go with its request, or it would still be open when the next one appears.
  if (!isAsking && isFeeOpen) setIsFeeOpen(false);
  const walletTokens = useWalletCacheStore((cache) => cache.tokens);

  const { request, token, estimate } = shown;
  // Reached only until the first request arrives; from then on the kept copy holds one.
  if (!request) return null;
  // The token read from its contract joins the wallet's own, so that the description can find a
  // symbol and decimals for it.
  const tokens = token ? [...walletTokens, token] : walletTokens;
  const transaction = describeTransactionRequest(request, tokens);
  // The sheet's fee row and the starting values of the fee editor both come from this one result,
  // so they agree when the editor opens.
  const fee = resolveDappTransactionFeeState(request, estimate);
  // Read from the live state, not the kept copy, so a request that ends during the scan takes the
  // indicator with it. While this is true the sheet stays closed, and nobody can confirm before
  // the analysis is done.
  const isScanning = isAsking && (state.isReadingToken || state.securityAnalysisLoading);
  return (
    <>
      <TxScanLoading visible={isScanning} type="sign" />
      <TransactionConfirmation
        isOpen={isAsking && !isScanning}
        request={request}
        transaction={transaction}
        fee={describeFee(fee, request.network, walletTokens, shown.isEstimating)}
        signingAccount={signingAccount}
        isWatchOnly={confirmation.isWatchOnly}
        isUnlocking={shown.isUnlocking}
        securityAnalysis={shown.securityAnalysis}
        securityAnalysisEnabled={shown.securityAnalysisEnabled}
        onConfirm={() => void confirmation.confirm()}
        onReject={confirmation.reject}
        onEditFee={() => setIsFeeOpen(true)}
      />
      {fee ? (
        <NetworkFeeActionSheetContainer
          network={request.network}
          estimatedGas={fee.gasLimit}
          gasLimitIsFinal
          extraNativeFee={estimate?.extraNativeFee}
          level={shown.feeLevel}
          initialCustomGas={fee}
          isOpen={isFeeOpen}
          onClose={() => setIsFeeOpen(false)}
          onSelectLevel={confirmation.selectFee}
        />
      ) : null}
      <PasswordModal
        title={t('common.enterPassword')}
        isOpen={state.credentialKind !== null}
        confirmDisabled={state.isUnlocking}
        onClose={confirmation.closeCredential}
        onConfirm={(credential) => void confirmation.submitCredential(credential)}
      />
      <MessageModal
        title={t('common.invalidPassword')}
        message={t('browser.request.wrongCredential')}
        isOpen={state.isCredentialWrong}
        onClose={confirmation.dismissWrongCredential}
      />
    </>
  );
}
