/*
 * Derives a further account for a wallet once the user has proved who they are, by biometrics or
 * by a typed credential. Both ways run through `add`, which lets one run at a time and turns a
 * thrown error into a toast and the outcome 'failed', so callers read an outcome and need no
 * catch. The gate check stays outside that lock but shares the same failure handler.
 */
import { captureError } from '@/api/log/captureError';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { lookUp } from '@/api/lookUp';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import {
  type BackfillAuthorizationGate,
  resolveNetworkAccountBackfillAuthorization,
  selectNetworkAccountBackfillAuthorizationGate,
} from '@/wallet/session/backfillAuthorization';
import { unlockWithBiometrics } from '@/wallet/vault/unlockWallet';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { addDerivedAccount } from './addDerivedAccount';

const TOAST_MS = 3000;

/**
 * Keyed by the error's message, which serves as its code. A message that isn't listed gets the
 * general failure text.
 */
const FAILURES: Readonly<Record<string, MessageKey>> = {
  WRONG_PIN: 'common.invalidPassword',
  PIN_NOT_CONFIGURED: 'wallet.addAccountPinRequired',
};

type AddAccountOutcome = 'added' | 'credentialRequired' | 'passcodeSetupRequired' | 'failed';

/** Adds accounts to HD wallets, one at a time. What went wrong is told here. */
export function useAddDerivedAccount() {
  const { isRunning: isAdding, runAlone } = useRunAlone();
  // The catch sits inside `runAlone`, so work that throws still ends with an outcome. The fallback
  // covers a run that yields no value, and then this code shows no toast.
  const add = async (work: () => Promise<AddAccountOutcome>): Promise<AddAccountOutcome> =>
    (await runAlone(() => work().catch(tellFailure))) ?? 'failed';

  return {
    isAdding,
    /** What the wallet will ask for. */
    checkGate: (walletId: string): Promise<BackfillAuthorizationGate | 'failed'> =>
      getWalletSecurityInfo(walletId)
        .then(selectNetworkAccountBackfillAuthorizationGate)
        .catch(tellFailure),
    addWithBiometrics: (walletId: string) => add(() => addWithBiometrics(walletId)),
    addWithCredential: (walletId: string, passwordOrPin: string) =>
      add(async () => {
        await addDerivedAccount(walletId, { kind: 'credential', passwordOrPin });
        return tellSuccess();
      }),
  };
}

async function addWithBiometrics(walletId: string): Promise<AddAccountOutcome> {
  // The security info is read again here, so a change since `checkGate` counts.
  const authorization = await resolveNetworkAccountBackfillAuthorization({
    walletId,
    securityInfo: await getWalletSecurityInfo(walletId),
    unlockWithBiometrics,
  });
  if (authorization.kind === 'masterKey') {
    await addDerivedAccount(walletId, authorization);
    return tellSuccess();
  }
  if (authorization.kind === 'passcodeSetupRequired') {
    showToast({ message: t('wallet.addAccountPinRequired'), action: 'error', duration: TOAST_MS });
  }
  // A kind without a key is passed on as the outcome, so the sheet can ask for a credential or
  // lead to the passcode setup.
  return authorization.kind;
}

function tellSuccess(): 'added' {
  showToast({ message: t('wallet.accountAdded'), duration: TOAST_MS });
  return 'added';
}

function tellFailure(error: unknown): 'failed' {
  const meta = { module: 'wallet', action: 'derive_account', walletType: 'HD' };
  captureError(error, buildWalletErrorMeta(error, meta));
  const code = error instanceof Error ? error.message : '';
  const message = t(lookUp(FAILURES, code) ?? 'wallet.addAccountFailed');
  showToast({ message, action: 'error', duration: TOAST_MS });
  return 'failed';
}
