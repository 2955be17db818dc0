import { Network } from '@/config/network';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { WalletEcosystem } from '@/wallet/vault/walletEcosystems';

/** How a wallet in a list says which chains it is for: in a word, with the icon of a network. */
export const ECOSYSTEM_BADGES: Record<WalletEcosystem, { name: MessageKey; network: Network }> = {
  evm: { name: 'wallet.ecosystemEvmShort', network: Network.ETHEREUM },
  solana: { name: 'wallet.ecosystemSolanaShort', network: Network.SOLANA },
  tron: { name: 'wallet.ecosystemTronShort', network: Network.TRON },
  pi: { name: 'wallet.ecosystemPiShort', network: Network.PI },
  bitcoin: { name: 'wallet.ecosystemBitcoinShort', network: Network.BTC },
};
