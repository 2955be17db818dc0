/*
 * Takes in one notice in a fixed order: store it, claim its id, then update the state and schedule
 * the alert. Kinds the inbox doesn't keep pass through the first step unchanged and are still
 * claimed and announced. Failures are captured here, so callers get no rejection from these steps.
 */
import { captureError } from '@/api/log/captureError';
import { invalidateNativeImContacts } from '../caches/contacts';
import { nativeImPresenceScope } from '../caches/presence';
import type { NativeImBusinessNotification } from '../nativeImState';
import type { NativeImWriter } from '../nativeImWriter';
import type { NativeImSessionCapture } from '../sessionCapture';
import {
  type NativeImBusinessInbox,
  saveNativeImBusinessNotificationInboxItem,
} from './businessInbox';
import {
  claimNativeImBusinessNotification,
  scheduleNativeImBusinessNotification,
} from './businessNotifications';

interface Recipient {
  readonly writer: NativeImWriter;
  readonly inbox: Pick<NativeImBusinessInbox, 'refresh'>;
  readonly inboxOwner: string;
  readonly session: NativeImSessionCapture;
  readonly isCurrent: () => boolean;
}

/** Keeps a notice, and the first time it comes tells those whom it concerns. */
export async function acceptBusinessNotification(
  notice: NativeImBusinessNotification,
  { writer, inbox, inboxOwner, session, isCurrent }: Recipient,
): Promise<void> {
  const { messageId, kind } = notice;
  try {
    saveNativeImBusinessNotificationInboxItem(inboxOwner, notice);
  } catch (error) {
    captureError(error, { operation: 'native_im_business_notification_inbox' });
    // Stops before the claim: the id stays free, so the notice can still be handled if it comes
    // again.
    return;
  }
  try {
    if (!claimNativeImBusinessNotification(session.userId, messageId)) return;
    if (kind === 'friend' || kind === 'follow') {
      invalidateNativeImContacts(nativeImPresenceScope(session.generation, session.userId));
    }
    writer.batch(() => {
      inbox.refresh();
      // The growing revision makes two notices of the same kind in a row differ: the first gives
      // 1, the next 2.
      writer.write(({ businessNotification }) => ({
        businessNotification: { revision: (businessNotification?.revision ?? 0) + 1, kind },
      }));
    });
    const { refresh, refreshGroupInvites } = writer.getState();
    await Promise.all([
      kind === 'group-requests' && refreshGroupInvites({ force: true }),
      refresh(),
      scheduleNativeImBusinessNotification(notice),
    ]);
  } catch (error) {
    // A failure after the session has ended is dropped, as its work no longer matters.
    if (isCurrent()) captureError(error, { operation: 'native_im_business_notification' });
  }
}
