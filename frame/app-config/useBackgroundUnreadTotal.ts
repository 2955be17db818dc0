/*
 * Reads the unread count for the signed-in account and the given address, again after a reported
 * write for that account or a return to the foreground. A count is held together with the owner it
 * was read for, and a draw for another owner shows 0 at once, before any new read has finished.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import {
  getBackgroundUnreadForWallet,
  subscribeBackgroundUnreadTotal,
} from '@/im/session/unread/backgroundUnread';
import { appState } from '@/platform/app-state/appState';

/** How many messages came for a wallet address while messaging was not running. */
export function useBackgroundUnreadTotal(address = ''): number {
  const accountId = useSyncExternalStore(subscribeWalletCoreSessionScope, getAccountId);
  const owner = `${accountId ?? ''}:${address}`;
  const [held, setHeld] = useState({ owner: '', count: 0 });

  useEffect(() => {
    if (accountId === null) return;
    let newestRead = 0;
    const read = async () => {
      newestRead += 1;
      // Reads can finish out of order: if read 2 answers before read 1, read 1 finds newestRead at
      // 2 and stores nothing.
      const thisRead = newestRead;
      try {
        const count = await getBackgroundUnreadForWallet(accountId, address);
        if (thisRead === newestRead) setHeld({ owner, count });
      } catch (error) {
        // A failed read leaves the held count as it was.
        captureError(error, { operation: 'selected_wallet_unread' });
      }
    };
    void read();
    const endings = [
      subscribeBackgroundUnreadTotal((changed) => {
        if (changed === accountId) void read();
      }),
      appState.subscribe((status) => {
        if (status === 'active') void read();
      }),
    ];
    return () => {
      // Raising the number outdates a read that is still under way when the account or address
      // changes.
      newestRead += 1;
      for (const end of endings) end();
    };
  }, [accountId, address, owner]);

  // A count of another account or address must never show.
  return held.owner === owner ? held.count : 0;
}

function getAccountId(): string | null {
  return getWalletCoreSessionScope().accountId;
}
