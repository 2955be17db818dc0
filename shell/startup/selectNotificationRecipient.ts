/*
 * Tries the selected account first and searches the loaded rows only if that does not match, so
 * nothing is switched when the right account is already in front. The sole side effect is the call
 * of `setSelectedAccount` on the last path.
 */
import { WalletType } from '@/config/network';
import type { RecipientSelection } from '@/features/client-platform/useClientPlatformRuntime';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { resolveNotificationRecipientWallet } from '@/wallet/session/resolveNotificationRecipientWallet';
import type { WalletSessionActions } from '@/wallet/session/walletSession';

interface RecipientContext {
  /** Somebody talks to the selected account, and would talk to nobody. */
  isTalking: boolean;
  selectedWallet?: WalletRow;
  selectedAccount?: WalletAccountRow;
  wallets: readonly WalletRow[];
  accounts: readonly WalletAccountRow[];
  setSelectedAccount: WalletSessionActions['setSelectedAccount'];
}

/** Selects the account that a notification is addressed to, if this phone can act for it. */
export function selectNotificationRecipient(
  address: string,
  context: RecipientContext,
): RecipientSelection {
  const { selectedWallet, selectedAccount, wallets, accounts, setSelectedAccount } = context;
  // Case is ignored, so `0xAB` matches `0xab`. Without a selected account the left side is
  // undefined, which equals no string.
  if (selectedAccount?.address?.toLowerCase() === address.toLowerCase()) {
    const canSign =
      selectedWallet?.wallet_type !== WalletType.WATCH && selectedAccount.encrypted_private_key;
    return canSign ? 'selected' : 'missing';
  }
  // Two empty lists give no ground for `missing`, so the question stays open.
  if (wallets.length === 0 && accounts.length === 0) return 'pending';
  const recipient = resolveNotificationRecipientWallet(address, wallets, accounts);
  if (!recipient) return 'missing';
  // Checked after the search: an unknown address is `missing` even during a talk, while a known
  // one waits, so that the selection does not change under the talk.
  if (context.isTalking) return 'pending';
  setSelectedAccount(recipient.walletId, recipient.accountId, recipient.network);
  return 'selected';
}
