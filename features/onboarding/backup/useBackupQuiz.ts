/*
 * Runs the word check after the backup screen and records its success. The flow is read once at
 * mount; question positions follow from its word count, and the picked answers are judged against
 * its words on each render. Without a usable flow the hook navigates away. Confirming marks the
 * wallet as backed up, reloads the wallets and clears the flow before the toast and the exit.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { annotateErrorStep, buildWalletErrorMeta } from '@/api/log/errorMeta';
import { WalletType } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { goHome } from '@/ui/navigation/goHome';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { useRootToast } from '@/ui/toast/useAppToast';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { useLoadWallet } from '@/wallet/session/useLoadWallet';
import { markWalletMnemonicBackedUp } from '@/wallet/vault/walletRows';
import { leaveOnboarding } from '../flow/leaveOnboarding';
import {
  clearWalletOnboardingMnemonicFlow,
  getWalletOnboardingMnemonicFlow,
} from '../flow/mnemonicFlow';
import { getMnemonicVerificationIndices, getMnemonicVerificationState } from '../mnemonicRules';

/** Asks for some words of the phrase that the backup screen has just shown. */
export function useBackupQuiz() {
  const t = useT();
  const router = useRouter();
  const { showToast } = useRootToast();
  const walletId = useRouteText('walletId');
  const loadWallets = useLoadWallet();
  // Passed as an initializer, so it is read at mount and kept: clearing the flow in confirm() does
  // not empty the words while the screen is still leaving.
  const [flow] = useState(getWalletOnboardingMnemonicFlow);
  const [answers, setAnswers] = useState<Readonly<Record<number, string>>>({});
  const { isRunning: isSaving, runAlone } = useRunAlone();
  const [hasFailed, setHasFailed] = useState(false);

  const words = flow?.words ?? [];
  const indices = getMnemonicVerificationIndices(words.length);
  // A route without a wallet id accepts the flow as it is; a route that names another wallet than
  // the flow makes the quiz invalid.
  const isValid = indices.length > 0 && (!walletId || walletId === flow?.walletId);

  useEffect(() => {
    if (isValid) return;
    if (walletId) router.replace({ pathname: '/backup-wallet', params: { walletId } });
    else goHome();
  }, [isValid, walletId, router]);

  // The phrase does not outlive the quiz.
  useEffect(
    () => () => {
      // Covers leaving without finishing; after a successful confirm() the same id has already
      // been cleared once.
      if (flow) clearWalletOnboardingMnemonicFlow(flow.id);
    },
    [flow],
  );

  async function confirm() {
    if (!flow) return;
    try {
      // The mark is written first. If the reload then fails, the flow is still there, and another
      // confirm() repeats both steps.
      await markWalletMnemonicBackedUp(flow.walletId);
      await reloadWallets();
      clearWalletOnboardingMnemonicFlow(flow.id);
      showToast(t('wallet.backupSuccessToast'));
      leaveOnboarding();
    } catch (error) {
      const meta = { module: 'wallet', action: 'backup', walletType: WalletType.HD };
      captureError(error, buildWalletErrorMeta(error, meta));
      setHasFailed(true);
    }
  }

  async function reloadWallets() {
    try {
      await loadWallets();
    } catch (error) {
      // Names the failing step on the error, then rethrows so that confirm() reports it and stops
      // before the toast.
      annotateErrorStep(error, 'reload_cache');
      throw error;
    }
  }

  return {
    words,
    indices,
    isValid,
    answers,
    // Built from the latest answers, so two quick picks are both kept; a second pick at the same
    // position replaces the first.
    pick: (index: number, word: string) => setAnswers((now) => ({ ...now, [index]: word })),
    verdict: getMnemonicVerificationState(words, answers),
    isSaving,
    hasFailed,
    closeFailure: () => setHasFailed(false),
    confirm: () => runAlone(confirm),
  };
}
