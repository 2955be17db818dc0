/*
 * Matches a notification's address against the stored accounts and gives the selection to open, or
 * null.
 */
import { WalletType } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { type NextSelection, toSelection } from './resolveSelectionCorrection';

/** The account that a notification is addressed to, when it can sign for its address. */
export function resolveNotificationRecipientWallet(
  address: string,
  wallets: readonly WalletRow[],
  accounts: readonly WalletAccountRow[],
): NextSelection | null {
  const wanted = address.trim().toLowerCase();
  // Trimming and lowercasing come first, so a mixed-case address passes while one like `TAbc`
  // stops here.
  if (!/^0x[0-9a-f]{40}$/.test(wanted)) return null;
  const signing = new Set(
    wallets.filter((wallet) => wallet.wallet_type !== WalletType.WATCH).map(({ id }) => id),
  );
  const recipient = accounts.find(
    (account) =>
      signing.has(account.wallet_id) &&
      account.encrypted_private_key &&
      isEvm(account.network) &&
      account.address.toLowerCase() === wanted,
  );
  // Without a network argument the selection takes the row's own.
  return recipient ? toSelection(recipient) : null;
}
