import { captureError } from '@/api/log/captureError';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { useAppStore } from '@/wallet/store/appStore';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { generateMasterKey } from '@/wallet/vault/keyCipher';
import { bindBiometrics, bindPin } from '@/wallet/vault/walletProtection';
import { isWalletSecureV2 } from '@/wallet/vault/walletSecurity';
import type { CreationChoices } from '../creationStore';
import { buildWalletRequest, describeCreation } from './walletRequest';

interface StoredWallet {
  id: string;
  masterKey: string;
  source: string;
}

/**
 * The wallet that is stored while the rest of its creation failed. Another try goes on with it:
 * a second import of the same secret is refused, and a second creation would leave two wallets.
 */
let unfinished: StoredWallet | null = null;

/** Gives the id of the stored wallet, which opens with this passcode. */
export async function storeWallet(choices: CreationChoices, pin: string): Promise<string> {
  const source = describeSource(choices);
  // It may have been deleted since in the list of wallets, or taken into use.
  const isOpen = unfinished?.source === source && (await isWalletSecureV2(unfinished.id));
  if (unfinished && isOpen && useAppStore.getState().selectedWalletId !== unfinished.id) {
    // The person may have chosen another passcode meanwhile.
    await bindPin(unfinished.id, unfinished.masterKey, pin);
  } else {
    const masterKey = generateMasterKey();
    const { id } = await createWalletV2(buildWalletRequest(choices, pin, masterKey));
    unfinished = { id, masterKey, source };
  }
  const { id, masterKey } = unfinished;
  if (choices.biometricsApproved) await addBiometrics(id, masterKey, choices);
  return id;
}

/** What makes it the same wallet. The other choices can change between two tries. */
function describeSource(choices: CreationChoices): string {
  const { method } = describeCreation(choices);
  const { ecosystem, importMnemonic, importPrivateKey, importPrivateKeyNetwork } = choices;
  const origins = {
    generated: [ecosystem],
    mnemonic: [ecosystem, importMnemonic],
    private_key: [importPrivateKeyNetwork, importPrivateKey],
  };
  return JSON.stringify([method, ...origins[method]]);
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
    const { walletType } = describeCreation(choices);
    const meta = { module: 'wallet', action, walletType };
    captureError(error, buildWalletErrorMeta(error, meta));
  }
}
