import { supportsLegacyActivities } from '@/config/deploymentSwitches';
import { getAppApiBaseUrl } from '@/config/environment';
import { isEvm } from '@/config/networkFamilies';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { findSigner, type WalletSelection } from '@/wallet/signing/authorizationScope';

/** Who can sign in to the funds account: an EVM account that holds its key. */
export function findFundsSigner(
  selection: WalletSelection,
): { account: WalletAccountRow; wallet: WalletRow } | null {
  const { selectedWallet: wallet } = selection;
  const account = supportsLegacyActivities() ? findSigner(selection) : undefined;
  return account && wallet && account.wallet_id === wallet.id ? { account, wallet } : null;
}

/** Names environment, wallet and account; whatever belongs to another key is out of date. */
export function buildFundsScopeKey(
  baseUrl: string,
  { selectedWallet, selectedAccount }: WalletSelection,
  selectedAccountId: string | undefined,
): string {
  return [
    baseUrl,
    selectedWallet?.id ?? '',
    selectedAccount?.id ?? '',
    selectedAccountId ?? '',
    selectedAccount?.address.toLowerCase() ?? '',
  ].join('|');
}

/** Remembers what is selected now; the result tells whether that still holds. */
export function watchSelection({ selectedWallet }: WalletSelection): () => boolean {
  const baseUrl = getAppApiBaseUrl();
  const { selectedAccountId } = getWalletSessionSnapshot();
  return () => {
    const now = getWalletSessionSnapshot();
    return (
      getAppApiBaseUrl() === baseUrl &&
      now.selectedAccountId === selectedAccountId &&
      now.selectedWalletId === selectedWallet?.id &&
      (now.selectedNetwork === undefined || isEvm(now.selectedNetwork))
    );
  };
}
