/*
 * Decides from a notification's data, and from whether the app is in front, if it gets a banner, a
 * list entry and a sound. Kinds with rules of their own come first, and what is no messaging
 * payload after them is shown. A chat in front also has to claim its alert and its sound, so the
 * same message can get another answer the second time.
 */
import { isRecord } from '@/api/isRecord';
import {
  type ImNotificationPayload,
  isAppIconBadgeSummaryNotification,
  isSecurityNotificationEnvelope,
  LOCAL_WALLET_SWAP_CONFIRMED,
  parseNativeImNotificationPayload,
  securityNotificationRoute,
} from '@/im/model/notificationRoutes';
import {
  claimForegroundMessageAlert,
  claimForegroundMessageSound,
  isForegroundMessageSoundAllowed,
  isVisibleChatNotificationTarget,
} from '@/im/session/alerts/notificationAlerts';
import type { NotificationPresentation } from '@/platform/notifications/types';

/**
 * present can be called above its place because function declarations are hoisted.
 */
export const NOT_PRESENTED = present(false);

/** How a notification appears that reaches the app while it runs. */
export function resolveClientNotificationPresentation(
  data: unknown,
  isInForeground: boolean,
): NotificationPresentation {
  if (isAppIconBadgeSummaryNotification(data)) return NOT_PRESENTED;
  // An event without a route is hidden here and doesn't fall through to the rules below, which
  // would show unknown data.
  if (isSecurityNotificationEnvelope(data))
    return present(securityNotificationRoute(data) !== null);
  const record = isRecord(data) ? data : {};
  if (record.type === LOCAL_WALLET_SWAP_CONFIRMED) {
    // It stays silent and is listed in both cases; the banner appears only while the app is
    // behind.
    return { ...present(true, false), shouldShowBanner: !isInForeground };
  }
  const payload = parseNativeImNotificationPayload(data);
  if (!payload) return present(true, maySound(record));
  if (payload.kind === 'private' || payload.kind === 'group') {
    return isInForeground
      ? presentChatInForeground(record, payload)
      : present(true, maySound(record) && isForegroundMessageSoundAllowed());
  }
  // The app posts its own notice of what a push tells; requests to join a group have none.
  const isShown = payload.kind === 'group-requests' || record.zantLocalBusinessAlert === true;
  return present(isShown, isShown && maySound(record));
}

function presentChatInForeground(
  record: Record<string, unknown>,
  { kind, targetId }: ImNotificationPayload,
): NotificationPresentation {
  const { recipientUserId, topicId } = record;
  // This is asked before the claim, so a message hidden by its open chat isn't marked as shown.
  if (isVisibleChatNotificationTarget(recipientUserId, kind, targetId, topicId)) {
    return NOT_PRESENTED;
  }
  const key = messageKey(record);
  if (!claimForegroundMessageAlert(key)) return NOT_PRESENTED;
  // The order matters: the chain stops at the first refusal, so a message that must be silent
  // doesn't claim the sound that the next one could make.
  const sounds =
    maySound(record) && isForegroundMessageSoundAllowed() && claimForegroundMessageSound(key);
  return present(true, sounds);
}

/** The same for a push and for the app's own alert of one message; "" when it can't be told. */
function messageKey({ recipientUserId, messageId }: Record<string, unknown>): string {
  if (typeof messageId !== 'string' || messageId === '') return '';
  // Recipient "me" and message "m3" give "me:m3"; without a recipient it is ":m3".
  return `${typeof recipientUserId === 'string' ? recipientUserId : ''}:${messageId}`;
}

/**
 * Only an exact true silences; a missing flag lets it sound.
 */
const maySound = (record: Record<string, unknown>) => record.zantSilentChatAlert !== true;

/**
 * The sound follows isShown unless it is given: present(true) sounds, present(true, false) shows
 * silently.
 */
function present(isShown: boolean, sounds = isShown): NotificationPresentation {
  return {
    shouldShowBanner: isShown,
    shouldShowList: isShown,
    shouldPlaySound: sounds,
    shouldSetBadge: false,
  };
}
