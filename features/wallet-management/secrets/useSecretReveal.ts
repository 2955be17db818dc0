/*
 * Leads from a request to a private key on screen and holds the key while it is there. A request
 * passes the gate, which sends it to the backup dialog, biometrics, the credential dialog or
 * recovery. Whatever opens the key ends in show, the one place that stores it and starts the
 * reveal session. The session decides when the key is masked, and the hook then wipes its copy.
 * Refusals and errors become toasts or hints.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { waitForFront } from '@/platform/app-state/waitForFront';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useSimpleToast } from '@/ui/toast/useAppToast';
import type { WalletRow } from '@/wallet/db/schema';
import { usePinHint } from '@/wallet/sheets/usePinHint';
import type { PasswordCheck } from '@/wallet/vault/legacyPassword';
import { openWithPin, type PinOutcome } from '@/wallet/vault/openWithPin';
import { copySensitiveToClipboard } from '@/wallet/vault/sensitiveClipboard';
import { unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import { useSensitiveRevealSession } from '@/wallet/vault/useSensitiveRevealSession';
import { useWalletSecurityInfo } from '@/wallet/vault/useWalletSecurityInfo';
import { resolveSensitiveSecretGate } from './resolveSensitiveSecretGate';

const TOAST_MS = 3000;

interface SecretSource {
  wallet: WalletRow | undefined;
  /**
   * Used after biometrics and after the passcode alike; both yield the same master key.
   */
  openWithMasterKey: (masterKey: string) => Promise<string>;
  /** For wallets of the older security version. */
  openWithPassword: (password: string) => Promise<PasswordCheck>;
  /** Opens such a wallet without its password. */
  recover?: () => Promise<string>;
}

/**
 * The way to a private key on screen: back-up first, then biometrics, the passcode or the wallet's
 * password. The key is masked again by itself, and forgotten as soon as it is masked.
 */
export function useSecretReveal(source: SecretSource) {
  const { wallet } = source;
  const router = useRouter();
  const t = useT();
  const { showToast } = useSimpleToast();
  // Null until it has been read. A request made before that is blocked and ends in the error
  // toast.
  const securityInfo = useWalletSecurityInfo(wallet?.id);
  const pinHint = usePinHint();
  const session = useSensitiveRevealSession();
  const [secret, setSecret] = useState('');
  const [isAsking, setIsAsking] = useState(false);
  const [needsBackup, setNeedsBackup] = useState(false);
  // Done during render, not in an effect: React then renders again before it commits, so no
  // committed render holds a key that is already masked.
  if (!session.isRevealed && secret) setSecret('');

  const toastError = (key: MessageKey) =>
    showToast({ message: t(key), action: 'error', duration: TOAST_MS });

  async function show(opened: string) {
    // Dialog and hint go away before the wait, so they are gone even if the key is never shown.
    setIsAsking(false);
    pinHint.clear();
    // Who has left the app meanwhile asks again: on their return someone else may be looking.
    if (!(await waitForFront())) return;
    // Keep these two together, with no await between them: a render with the secret but no running
    // session would wipe it at once.
    setSecret(opened);
    session.reveal();
  }

  async function askForPin(walletId: string) {
    // Refreshed before the dialog opens, so that a lock still in force shows from the start.
    await pinHint.refresh(walletId);
    setIsAsking(true);
  }

  async function openWithBiometrics(walletId: string, pinFallback: boolean) {
    try {
      const masterKey = await unlockWithBiometrics(walletId);
      // The awaits inside the try matter: without them, a key that fails to open would skip the
      // catch and with it the passcode.
      if (masterKey) return await show(await source.openWithMasterKey(masterKey));
    } catch {
      // A refused check and a failed one end the same way: with the passcode.
    }
    if (pinFallback) await askForPin(walletId);
    else toastError('wallet.failedToGetPrivateKey');
  }

  async function requestReveal() {
    // The same call hides a key that is on view, and needs no gate for that.
    if (session.isRevealed) return session.remask();
    const gate = resolveSensitiveSecretGate(wallet, securityInfo);
    if (!wallet || gate.kind === 'blocked') return toastError('wallet.failedToGetPrivateKey');
    if (gate.kind === 'backupRequired') return setNeedsBackup(true);
    if (gate.kind === 'biometricUnlock') return openWithBiometrics(wallet.id, gate.pinFallback);
    if (gate.kind === 'pinPasswordModal') return askForPin(wallet.id);
    // Only wallets of the older version get this far. Without a way to recover, the dialog asks
    // for their password.
    if (!source.recover) return setIsAsking(true);
    try {
      await show(await source.recover());
    } catch {
      toastError('wallet.failedToGetPrivateKey');
    }
  }

  async function confirmCredential(credential: string) {
    // An empty entry is ignored, so it never counts as a wrong passcode.
    if (!wallet || !credential) return;
    if (securityInfo?.isV2) {
      return applyPinOutcome(await openWithPin(wallet.id, credential, source.openWithMasterKey));
    }
    try {
      const check = await source.openWithPassword(credential);
      // A right password is not enough: without a secret in the answer there is nothing to show.
      if (check.success && check.secret) await show(check.secret);
      else toastError('common.invalidPassword');
    } catch {
      toastError('wallet.failedToGetPrivateKey');
    }
  }

  function applyPinOutcome(outcome: PinOutcome) {
    if (outcome.kind === 'opened') return show(outcome.secret);
    if (outcome.kind === 'failed') return toastError('wallet.failedToGetPrivateKey');
    // Reached when the passcode was wrong or the wallet is locked. The dialog stays open and its
    // hint follows the new status: after the fifth wrong passcode it gives the wait instead of the
    // tries left. Only a passcode that was really tried gets the toast.
    pinHint.show(outcome.status);
    if (outcome.kind === 'wrong') toastError('common.invalidPassword');
  }

  async function copySecret() {
    // The secret is wiped on masking, so this also refuses to copy a key that is no longer on
    // view.
    if (!secret) return toastError('wallet.pleaseShowPrivateKeyFirst');
    try {
      const { clearAfterMs } = await copySensitiveToClipboard(secret);
      // Rounded to whole seconds for the message: 59 600 ms reads as 60.
      const seconds = Math.round(clearAfterMs / 1000);
      const message = t('wallet.copiedPrivateKeyAutoClear', { seconds });
      showToast({ message, duration: TOAST_MS });
    } catch {
      // As with every other copy, nothing is said when there is none.
    }
  }

  return {
    secret,
    isRevealed: session.isRevealed,
    requestReveal,
    copySecret,
    credential: {
      isOpen: isAsking,
      isPasscode: securityInfo?.isV2 === true,
      hint: pinHint.hint,
      isBlocked: pinHint.isLocked,
      confirm: confirmCredential,
      close: () => setIsAsking(false),
    },
    backup: {
      isOpen: needsBackup,
      close: () => setNeedsBackup(false),
      start: () =>
        wallet && router.push({ pathname: '/backup-wallet', params: { walletId: wallet.id } }),
    },
  };
}

/**
 * Derived from the hook, so the panel and its dialogs follow any change to what it returns.
 */
export type SecretReveal = ReturnType<typeof useSecretReveal>;
