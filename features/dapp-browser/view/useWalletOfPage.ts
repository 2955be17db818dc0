/*
 * Derives from the selected account, and from the accounts of the wallet session, the addresses
 * and chain id that a page is given. It keeps no state of its own: each render computes the values
 * again from the two hooks it reads.
 */
import type { Network } from '@/config/network';
import { isEvm, networkToHexChainId } from '@/config/networkFamilies';
import { useWalletSessionWalletAccounts } from '@/wallet/session/cacheReads';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';

export interface ChainAddress {
  network: Network;
  /** Null off EVM chains. */
  chainId: string | null;
  address: string;
}

/** The wallet, account and network that a page meets. */
export function useWalletOfPage() {
  const selection = useSelectedAccount();
  const accounts = useWalletSessionWalletAccounts();
  const { selectedWallet, selectedAccount, selectedNetwork } = selection;
  const activeAddress = selectedAccount?.address ?? '';
  // Only accounts of the selected wallet are listed, one entry per network and address. With no
  // wallet selected the id is undefined, which matches no account that has a wallet_id.
  const chainAddresses: ChainAddress[] = accounts
    .filter(({ wallet_id }) => wallet_id === selectedWallet?.id)
    .map(({ network, address }) => ({ network, chainId: networkToHexChainId(network), address }));
  // The spread comes first so that the derived fields win. chainId is "" both without a network
  // and off EVM chains, whereas entries of chainAddresses keep null there.
  return {
    ...selection,
    activeAddress,
    /** "" while another kind of network is selected. */
    evmAddress: selectedNetwork && isEvm(selectedNetwork) ? activeAddress : '',
    chainId: (selectedNetwork && networkToHexChainId(selectedNetwork)) ?? '',
    chainAddresses,
  };
}

export type WalletOfPage = ReturnType<typeof useWalletOfPage>;
