/*
 * Turns the choices stored during onboarding into the request that makes a wallet.
 * describeCreation first settles the action and the method, and buildWalletRequest branches on
 * that answer, so the secret that is read always fits the method that was described. Nothing is
 * stored or cleared here: the caller receives an object holding the PIN, the master key and either
 * words or a private key.
 */
import { annotateErrorStep } from '@/api/log/errorMeta';
import { WalletType } from '@/config/network';
import type { CreateWalletV2Request } from '@/wallet/vault/createWalletV2';
import type { OnboardingEcosystem } from '@/wallet/vault/walletEcosystems';
import type { CreationChoices } from '../creationStore';
import { generateMnemonic, splitMnemonic } from '../mnemonicRules';

export interface WalletCreation {
  action: 'create' | 'import';
  walletType: WalletType;
  method: 'generated' | 'mnemonic' | 'private_key';
  /** How many accounts are derived at once. */
  accountCount: number;
}

/** What a person who creates a wallet chose for an earlier import counts for nothing. */
export function describeCreation(choices: CreationChoices): WalletCreation {
  // An undefined source counts as a creation too. With importHdAccountCount still at 5 from an
  // abandoned import, the answer is one account all the same.
  if (choices.onboardingSource !== 'import') {
    return { action: 'create', walletType: WalletType.HD, method: 'generated', accountCount: 1 };
  }
  const { walletType, importHdAccountCount } = choices;
  return walletType === WalletType.HD
    ? { action: 'import', walletType, method: 'mnemonic', accountCount: importHdAccountCount }
    : { action: 'import', walletType, method: 'private_key', accountCount: 1 };
}

/** A new phrase is made here and goes straight into the vault. */
export function buildWalletRequest(
  choices: CreationChoices,
  pin: string,
  masterKey: string,
): CreateWalletV2Request {
  const { action, method } = describeCreation(choices);
  // mnemonicBackedUp follows the action and not the method, so it is true for a private key import
  // as well.
  const common = {
    onboardingSource: action,
    mnemonicBackedUp: action === 'import',
    security: { type: 'pin', pin },
    masterKey,
  } as const;
  if (method === 'private_key') {
    return {
      ...common,
      name: 'Private Key Wallet',
      walletType: WalletType.PRIVATE_KEY,
      privateKey: choices.importPrivateKey.trim(),
      privateKeyNetwork: choices.importPrivateKeyNetwork,
    };
  }
  // Only HD wallets get this far. hdAccountCount is sent for an import alone; a creation leaves
  // the field out.
  const { ecosystem } = choices;
  return {
    ...common,
    name: 'HD Wallet',
    walletType: WalletType.HD,
    ecosystem,
    ...(method === 'mnemonic'
      ? {
          mnemonicWords: splitMnemonic(choices.importMnemonic),
          hdAccountCount: choices.importHdAccountCount,
        }
      : { mnemonicWords: generateWords(ecosystem) }),
  };
}

function generateWords(ecosystem: OnboardingEcosystem): string[] {
  try {
    return generateMnemonic(ecosystem === 'pi' ? 256 : 128);
  } catch (error) {
    // The failed step is noted on the error, which is then thrown on, so no request without words
    // is ever returned.
    annotateErrorStep(error, 'generate_mnemonic');
    throw error;
  }
}
