import { captureError } from '@/api/log/captureError';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { generateMasterKey } from '@/wallet/vault/keyCipher';
import { bindBiometrics, bindPin } from '@/wallet/vault/walletProtection';
import { buildWalletRequest, type CreationChoices } from './walletRequest';

interface StoredWallet {
  id: string;
  masterKey: string;
  choices: string;
}

/**
 * The wallet that is stored while the rest of its creation failed. Another try goes on with it:
 * a second import of the same secret is refused, and a second creation would leave two wallets.
 */
let unfinished: StoredWallet | null = null;

/** Gives the id of the stored wallet, which opens with this passcode. */
export async function storeWallet(
  choices: CreationChoices,
  pin: string,
  enableBiometrics: boolean,
): Promise<string> {
  const key = JSON.stringify(choices);
  if (unfinished?.choices === key) {
    // The person may have chosen another passcode meanwhile.
    await bindPin(unfinished.id, unfinished.masterKey, pin);
  } else {
    const masterKey = generateMasterKey();
    const { id } = await createWalletV2(buildWalletRequest(choices, pin, masterKey));
    unfinished = { id, masterKey, choices: key };
  }
  const { id, masterKey } = unfinished;
  if (enableBiometrics) await addBiometrics(id, masterKey, choices);
  return id;
}

export function forgetUnfinishedWallet(): void {
  unfinished = null;
}

/** Without it the wallet is still safe behind its passcode. */
async function addBiometrics(id: string, masterKey: string, choices: CreationChoices) {
  try {
    await bindBiometrics(id, masterKey);
  } catch (error) {
    const action = 'bind_biometrics_on_create';
    const meta = { module: 'wallet', action, walletType: choices.walletType };
    captureError(error, buildWalletErrorMeta(error, meta));
  }
}
