import { type Href, router } from 'expo-router';
import { captureError } from '@/api/log/captureError';
import { resolveNativeImNotificationRoute } from '@/im/model/notificationRoutes';
import type { NativeImBusinessNotificationInboxItem } from '@/im/session/nativeImState';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';

/** What can be done with the notices that the phone holds. */
export function useActivityNotices() {
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope('business-notifications');

  const open = async ({ messageId, data }: NativeImBusinessNotificationInboxItem) => {
    // The notices are here before anybody is signed in; the page that opens waits for that.
    const wasCurrent = isCurrent();
    try {
      const isRead = await readState().markBusinessNotificationRead(messageId);
      if (!isRead || isCurrent() !== wasCurrent) return;
      router.push(resolveNativeImNotificationRoute(data).route as Href);
    } catch (error) {
      captureError(error, { operation: 'native_im_business_notification_open' });
    }
  };
  const readAll = async () => {
    try {
      await readState().markAllBusinessNotificationsRead();
    } catch (error) {
      captureError(error, { operation: 'native_im_business_notifications_read_all' });
    }
  };
  return { open, readAll };
}
