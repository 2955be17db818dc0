/*
 * Maps each onboarding ecosystem to a representative network and the message keys of its title and
 * description. The Record type makes the compiler demand an entry as soon as an ecosystem is
 * added.
 */
import { Network } from '@/config/network';
import type { OnboardingEcosystem } from '@/wallet/vault/walletEcosystems';
import type { MessageKey } from '../i18n/messageKeys';

interface EcosystemLook {
  /** Lends its icon. */
  network: Network;
  /**
   * Keys rather than texts, so whoever renders a look has to translate them.
   */
  title: MessageKey;
  description: MessageKey;
}

/** How the user sees the chains that a wallet is for. */
export const ECOSYSTEM_LOOKS: Readonly<Record<OnboardingEcosystem, EcosystemLook>> = {
  evm: {
    network: Network.ETHEREUM,
    title: 'wallet.ecosystemEvmTitle',
    description: 'wallet.ecosystemEvmDescription',
  },
  solana: {
    network: Network.SOLANA,
    title: 'wallet.ecosystemSolanaTitle',
    description: 'wallet.ecosystemSolanaDescription',
  },
  pi: {
    network: Network.PI,
    title: 'wallet.ecosystemPiTitle',
    description: 'wallet.ecosystemPiDescription',
  },
  tron: {
    network: Network.TRON,
    title: 'wallet.ecosystemTronTitle',
    description: 'wallet.ecosystemTronDescription',
  },
};
