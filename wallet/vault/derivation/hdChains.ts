import { Network } from '@/config/network';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import type { WalletEcosystem } from '../walletEcosystems';

export interface DerivedAccount {
  address: string;
  privateKey: string;
  bip44_path: string;
}

export interface HdChain {
  network: Network;
  derive: (phrase: string, index: number) => Promise<DerivedAccount>;
}

/** Each chain's libraries load when a key of that chain is made. */
const CHAINS = {
  bitcoin: {
    network: Network.BTC,
    derive: async (phrase) => (await import('@/wallet/btc/keys')).mnemonicToBtcAccount(phrase),
  },
  solana: {
    network: Network.SOLANA,
    derive: async (phrase, index) =>
      (await loadSolanaChain()).mnemonicToSolanaAccount(phrase, index),
  },
  pi: {
    network: Network.PI,
    derive: async (phrase, index) =>
      (await import('@/wallet/pi/keys')).mnemonicToPiAccount(phrase, index),
  },
  tron: {
    network: Network.TRON,
    derive: async (phrase, index) =>
      (await import('@/wallet/tron/keys')).mnemonicToTronAccount(phrase, index),
  },
} satisfies Partial<Record<WalletEcosystem, HdChain>>;

/** The chains beside EVM on which a phrase has an account, in the order in which they are made. */
export const HD_CHAINS_BESIDE_EVM: readonly HdChain[] = Object.values(CHAINS);

/** HD wallets of one ecosystem exist on these chains only. */
export function findEcosystemChain(ecosystem: WalletEcosystem): HdChain | undefined {
  return ecosystem === 'solana' || ecosystem === 'pi' || ecosystem === 'tron'
    ? CHAINS[ecosystem]
    : undefined;
}
