import { WalletType } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import { type SelectedAccount, useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { isEvmAddress } from '../launch/answerForms';

/** The wallet that trades. */
export interface StockSelection {
  address: string;
  walletId: string;
  selectedAccountId: string;
}

/** Null for a wallet or network that can't trade; undefined until the wallets are loaded. */
export function useStockSelection(): StockSelection | null | undefined {
  const account = useSelectedAccount();
  const { selectedWalletId, selectedAccountId } = useWalletSession();
  if (!account.selectedWallet) return undefined;
  const address = findTradingAddress(account);
  const isSettled =
    selectedWalletId === account.selectedWallet.id &&
    selectedAccountId !== undefined &&
    account.selectedAccountIds.includes(selectedAccountId);
  return address && isSettled ? { address, walletId: selectedWalletId, selectedAccountId } : null;
}

/** Trading takes a key on this phone that signs for an EVM address. */
function findTradingAddress(selected: SelectedAccount): string | undefined {
  const { selectedWallet: wallet, selectedAccount: account, selectedNetwork: network } = selected;
  const canSign =
    wallet?.wallet_type !== WalletType.WATCH &&
    account?.wallet_id === wallet?.id &&
    account?.encrypted_private_key &&
    isEvm(account.network) &&
    isEvmAddress(account.address);
  return canSign && network && isEvm(network) ? account.address : undefined;
}
