import { getAppApiBaseUrl } from '@/config/environment';
import { WalletType } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { useAppStore } from '@/wallet/store/appStore';

export interface WalletSelection {
  selectedWallet?: WalletRow;
  selectedAccount?: WalletAccountRow;
}

export interface AuthorizationInput {
  selection: WalletSelection;
  /** The feature's own user; another one ends what is running. */
  userId: string;
  /** The feature's own scope guard. */
  requireCurrent: () => void;
  /** Without it, wrong entries are unlimited. */
  maxCredentialAttempts?: number;
}

export function buildScopeKey({ selection, userId }: AuthorizationInput): string {
  const { selectedWallet, selectedAccount } = selection;
  return JSON.stringify([
    getAppApiBaseUrl(),
    userId,
    selectedWallet?.id ?? null,
    selectedAccount?.id ?? null,
    selectedAccount?.address.toLowerCase() ?? null,
  ]);
}

/** The selected account, when it can sign for an EVM address. */
export function findSigner({ selectedWallet, selectedAccount }: WalletSelection) {
  const canSign =
    selectedWallet &&
    selectedWallet.wallet_type !== WalletType.WATCH &&
    selectedAccount?.encrypted_private_key &&
    isEvm(selectedAccount.network);
  return canSign ? selectedAccount : undefined;
}

/** What the rest of the app has selected right now. */
export function readSelectionIds(): string {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = useAppStore.getState();
  return JSON.stringify([selectedWalletId, selectedAccountId, selectedNetwork]);
}
