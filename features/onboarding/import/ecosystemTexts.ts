/*
 * Maps each onboarding ecosystem to the message key of its title and to one network that stands
 * for it. Both tables are full Records, so a new ecosystem won't compile until it has an entry in
 * each.
 */
import { Network } from '@/config/network';
import type { MessageKey } from '@/ui/i18n/messages';
import type { OnboardingEcosystem } from '@/wallet/vault/walletEcosystems';

export const ECOSYSTEM_TITLES: Readonly<Record<OnboardingEcosystem, MessageKey>> = {
  evm: 'wallet.ecosystemEvmTitle',
  solana: 'wallet.ecosystemSolanaTitle',
  pi: 'wallet.ecosystemPiTitle',
  tron: 'wallet.ecosystemTronTitle',
};

export const ECOSYSTEM_NETWORKS: Readonly<Record<OnboardingEcosystem, Network>> = {
  evm: Network.ETHEREUM,
  solana: Network.SOLANA,
  pi: Network.PI,
  tron: Network.TRON,
};
