/*
 * Runs the one wallet step that the stock service asks for, either proving ownership or preparing
 * the account, and tracks whether it is busy or has failed. The authorization is returned too, so
 * the caller can show its dialog while prove waits for it.
 */
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import { preparePelvastraAccount, verifyPelvastraWalletOwnership } from '../launch/walletOwnership';

interface WalletProof {
  reason: 'walletRequired' | 'accountRequired';
  baseUrl: string;
  userId: string;
  onProved: () => void;
}

/** Proves the selected wallet to the stock service, or opens its account there. */
export function useWalletProof({ reason, baseUrl, userId, onProved }: WalletProof) {
  const isFocused = useIsFocused();
  const [isBusy, setIsBusy] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const authorization = useWalletAuthorization({
    userId,
    // Losing focus makes this check throw, so an authorization isn't used for a screen the user
    // has left.
    requireCurrent: () => {
      if (!isFocused) throw new Error('PELVASTRA_SELECTION_CHANGED');
    },
  });
  const { scopeForCurrent, authenticate } = authorization;

  const prove = async () => {
    if (isBusy) return;
    setIsBusy(true);
    setHasFailed(false);
    const work =
      reason === 'walletRequired' ? verifyPelvastraWalletOwnership : preparePelvastraAccount;
    // Taken before the first await, so the whole run is tied to the wallet scope at the start.
    const scope = scopeForCurrent();
    try {
      await work({ baseUrl, scope, authenticate });
      // Checked again after the work: if it throws, onProved is skipped and the run counts as
      // failed.
      scope.requireCurrent();
      onProved();
    } catch (error) {
      captureError(error, { operation: 'pelvastra_wallet_proof' });
      setHasFailed(true);
    } finally {
      setIsBusy(false);
    }
  };
  return { prove, isBusy, hasFailed, authorization };
}
