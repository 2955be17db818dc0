/*
 * Keeps the choices of the onboarding flow in one zustand store, which the import screens fill and
 * the request builder reads. Each setter merges its part into the state, and some clean or adjust
 * the value on the way in. forgetSecrets empties only the phrase and the key, so the source stays
 * 'import' and useLeaveWithoutChoices can tell that the secret is gone. reset puts every choice
 * back to its start.
 */
import { create } from 'zustand';
import { type Network, WalletType } from '@/config/network';
import { getDefaultEnabledNetwork } from '@/config/networkConfigs';
import { HD_IMPORT_ACCOUNT_COUNT_MIN } from '@/wallet/vault/hdAccountCount';
import {
  type OnboardingEcosystem,
  resolvePrivateKeyFormatNetwork,
} from '@/wallet/vault/walletEcosystems';
import { normalizeMnemonicInput } from './normalizeMnemonicInput';

export interface CreationChoices {
  walletType: WalletType;
  ecosystem: OnboardingEcosystem;
  onboardingSource?: 'create' | 'import';
  importMnemonic: string;
  importPrivateKey: string;
  importPrivateKeyNetwork: Network;
  importHdAccountCount: number;
  biometricsApproved: boolean;
}

interface CreationState extends CreationChoices {
  setWalletType: (walletType: WalletType) => void;
  setEcosystem: (ecosystem: OnboardingEcosystem) => void;
  setOnboardingSource: (source: 'create' | 'import') => void;
  setImportMnemonic: (phrase: string) => void;
  setImportPrivateKey: (privateKey: string) => void;
  setImportPrivateKeyNetwork: (network: Network) => void;
  setImportHdAccountCount: (count: number) => void;
  setBiometricsApproved: (isApproved: boolean) => void;
  forgetSecrets: () => void;
  reset: () => void;
}

/**
 * The default network is read once, as the module loads, and each reset returns to that same
 * value.
 */
const START: CreationChoices = {
  walletType: WalletType.HD,
  ecosystem: 'evm',
  onboardingSource: undefined,
  importMnemonic: '',
  importPrivateKey: '',
  importPrivateKeyNetwork: getDefaultEnabledNetwork(),
  importHdAccountCount: HD_IMPORT_ACCOUNT_COUNT_MIN,
  biometricsApproved: false,
};

/**
 * What the user has chosen on the way to a wallet. It lives in memory alone and takes the place of
 * route parameters, which must never carry a secret.
 */
export const useWalletOnboardingCreationStore = create<CreationState>((set) => ({
  ...START,
  setWalletType: (walletType) => set({ walletType }),
  // The account count falls back to its minimum, so the ecosystem has to be set before the count:
  // a 5 chosen earlier is lost.
  setEcosystem: (ecosystem) =>
    set({ ecosystem, importHdAccountCount: HD_IMPORT_ACCOUNT_COUNT_MIN }),
  setOnboardingSource: (onboardingSource) => set({ onboardingSource }),
  setImportMnemonic: (phrase) => set({ importMnemonic: normalizeMnemonicInput(phrase) }),
  setImportPrivateKey: (importPrivateKey) => set({ importPrivateKey }),
  // The network is replaced by the one that stands for its key format: BSC is stored as Ethereum.
  setImportPrivateKeyNetwork: (network) =>
    set({ importPrivateKeyNetwork: resolvePrivateKeyFormatNetwork(network) }),
  setImportHdAccountCount: (importHdAccountCount) => set({ importHdAccountCount }),
  setBiometricsApproved: (biometricsApproved) => set({ biometricsApproved }),
  forgetSecrets: () => set({ importMnemonic: '', importPrivateKey: '' }),
  // set merges, so an optional choice missing from START would survive a reset. That is why
  // onboardingSource has to be listed there as undefined.
  reset: () => set(START),
}));
