import { getAppApiBaseUrl } from '@/config/environment';
import { WalletType } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import type { SelectedAccount } from '@/wallet/session/useSelectedAccount';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';

export type WalletSelection = Pick<SelectedAccount, 'selectedWallet' | 'selectedAccount'>;

export interface AuthorizationOptions {
  /** The feature's own user; another one ends what is running. */
  userId: string;
  /** The feature's own scope guard. */
  requireCurrent: () => void;
  /** Without it, wrong entries are unlimited. */
  maxCredentialAttempts?: number;
}

export interface AuthorizationInput extends AuthorizationOptions {
  selection: WalletSelection;
}

export function buildScopeKey({
  selection,
  userId,
}: Pick<AuthorizationInput, 'selection' | 'userId'>): string {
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
  const { selectedWalletId, selectedAccountId, selectedNetwork } = getWalletSessionSnapshot();
  return JSON.stringify([selectedWalletId, selectedAccountId, selectedNetwork]);
}
