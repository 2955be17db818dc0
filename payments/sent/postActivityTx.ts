/*
 * Reports a transaction hash to the activity service with the token of the selected account. The
 * selection is read from both stores at the moment of the call, so a change of account while the
 * transaction was pending counts.
 */
import { reportActivityTransfer } from '@/api/activity/reportActivityTransfer';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { resolveSelectedAccount } from '@/wallet/session/resolveSelectedAccount';
import { getActivityToken } from '@/wallet/signing/getActivityToken';
import { useAppStore } from '@/wallet/store/appStore';

/** The activity service knows the user by the account that is selected now, whichever one sent. */
export async function postActivityTx(hash: string): Promise<void> {
  const { selectedWalletId, selectedAccountId, selectedNetwork } = useAppStore.getState();
  const { wallets, walletAccounts: accounts } = useWalletCacheStore.getState();
  const selection = { selectedWalletId, selectedAccountId, selectedNetwork, wallets, accounts };
  const { selectedAccount } = resolveSelectedAccount(selection);
  const activityToken = selectedAccount && getActivityToken(selectedAccount.address);
  // Without a selected account or a token nothing is sent, and the call still succeeds.
  if (activityToken) await reportActivityTransfer({ hash, activityToken });
}
