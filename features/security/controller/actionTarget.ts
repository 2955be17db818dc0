/*
 * Looks up the device or session that an action is aimed at in the account's lists, and throws if
 * its state no longer fits. Other actions pass without a request. The search loads page after page
 * until the record turns up or the pages end.
 */
import type { AccountSecurityApi } from '../records/accountSecurityApi';
import type { SecurityActionInput } from '../records/securityAction';
import { securityInvalid } from '../records/securityFields';
import type { SecurityListPage } from '../records/securityPage';

/** Fails for a device or session that is gone, or no longer as the user saw it. */
export async function requireActionTarget(
  { action, targetDeviceId, targetSessionId }: SecurityActionInput,
  api: AccountSecurityApi,
): Promise<void> {
  let isOpen = true;
  if (action === 'approve_device' || action === 'revoke_device') {
    const device = await findRecord(api.devices, ({ deviceId }) => deviceId === targetDeviceId);
    // Approving takes a pending device other than the current one, revoking a pending or trusted
    // one. A device that wasn't found has no state and fails both.
    isOpen =
      action === 'approve_device'
        ? device?.state === 'pending' && !device.current
        : device?.state === 'pending' || device?.state === 'trusted';
  } else if (action === 'revoke_session') {
    const session = await findRecord(
      api.sessions,
      ({ sessionId }) => sessionId === targetSessionId,
    );
    isOpen = session?.state === 'active';
  }
  if (!isOpen) throw new Error('ACCOUNT_SECURITY_INVALID_TARGET');
}

async function findRecord<Item>(
  load: (cursor?: string) => Promise<SecurityListPage<Item>>,
  isSought: (item: Item) => boolean,
): Promise<Item | undefined> {
  const cursors = new Set<string>();
  let cursor: string | undefined;
  for (;;) {
    const { items, nextCursor } = await load(cursor);
    const found = items.find(isSought);
    if (found || !nextCursor) return found;
    // A cursor that comes back would keep the loop going for good: of 'a', 'b', 'a' the third is
    // refused.
    if (cursors.has(nextCursor)) throw securityInvalid();
    cursors.add(nextCursor);
    cursor = nextCursor;
  }
}
