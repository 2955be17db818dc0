/*
 * Opens a wallet's secret for the backup screen and splits it into words. Once the security info
 * arrives, one attempt goes through the device owner; a null answer opens the credential dialog,
 * and a thrown error raises the failure flag. The passcode and password handlers both end in the
 * same load step, which fills the words and closes the dialog.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { WalletType } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { usePinHint } from '@/wallet/sheets/usePinHint';
import { validateWalletPassword } from '@/wallet/vault/legacyPassword';
import { openWithPin } from '@/wallet/vault/openWithPin';
import { decryptWalletSecretV2 } from '@/wallet/vault/unlockWallet';
import { useWalletSecurityInfo } from '@/wallet/vault/useWalletSecurityInfo';
import type { WalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { openForDeviceOwner } from './openForDeviceOwner';

/** Opens the phrase when the screen does, and asks for the passcode or password where it must. */
export function useBackupPhrase(walletId: string, isRecovery: boolean) {
  const t = useT();
  const securityInfo = useWalletSecurityInfo(walletId);
  const pinHint = usePinHint();
  const [words, setWords] = useState<readonly string[]>([]);
  const [isAsking, setIsAsking] = useState(false);
  const [isPasswordWrong, setIsPasswordWrong] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const isLoaded = words.length > 0;

  function load(secret: string) {
    // Trimming comes first because a leading space would otherwise yield an empty first word: ' a
    // b ' becomes ['a', 'b'].
    setWords(secret.trim().split(/\s+/));
    setIsAsking(false);
  }

  // As an effect event it reads the current state without being a dependency, so the effect below
  // runs again just for new security info.
  const open = useEffectEvent(async (info: WalletSecurityInfo) => {
    // Security info that changes after the words are shown must not prompt the user again.
    if (isLoaded) return;
    try {
      const secret = await openForDeviceOwner(walletId, info, isRecovery);
      if (secret !== null) return load(secret);
      // Awaited before the dialog opens, so the hint and lock state are refreshed by then. If it
      // throws, the failure flag is raised and the dialog stays closed.
      if (info.isV2) await pinHint.refresh(walletId);
      setIsAsking(true);
    } catch {
      setHasFailed(true);
    }
  });
  useEffect(() => {
    if (securityInfo) void open(securityInfo);
  }, [securityInfo]);

  useEffect(() => {
    if (isLoaded) useWalletOnboardingCreationStore.getState().setWalletType(WalletType.HD);
  }, [isLoaded]);

  async function confirmPasscode(pin: string) {
    const outcome = await openWithPin(walletId, pin, (masterKey) =>
      decryptWalletSecretV2(walletId, masterKey),
    );
    // An outcome that is neither 'opened' nor 'failed' carries a status for the hint, and the
    // dialog stays open for another try.
    if (outcome.kind === 'opened') load(outcome.secret);
    else if (outcome.kind === 'failed') setHasFailed(true);
    else pinHint.show(outcome.status);
  }

  async function confirmPassword(password: string) {
    try {
      const { secret } = await validateWalletPassword({ walletId, password, returnSecret: true });
      // A result without a secret counts as a wrong password and keeps the dialog open; a thrown
      // error is a failure instead.
      if (secret) load(secret);
      else setIsPasswordWrong(true);
    } catch {
      setHasFailed(true);
    }
  }

  const isPasscode = securityInfo?.isV2 === true;
  return {
    words,
    isLoaded,
    hasFailed,
    closeFailure: () => setHasFailed(false),
    credential: {
      isOpen: isAsking,
      isPasscode,
      hint: isPasswordWrong ? t('common.invalidPassword') : pinHint.hint,
      isBlocked: pinHint.isLocked,
      onConfirm: isPasscode ? confirmPasscode : confirmPassword,
      /** Without its phrase the screen has nothing to show. */
      onClose: () => {
        setIsAsking(false);
        if (!isLoaded) goBackOrHome();
      },
    },
  };
}
