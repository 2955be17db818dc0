import {
  isClientMessageNotification,
  isSecurityNotificationEnvelope,
  NATIVE_IM_FALLBACK_ROUTE,
  resolveClientMessageNotificationRoute,
  resolveNativeImNotificationRoute,
  securityNotificationRoute,
} from '@/im/model/notificationRoutes';

export interface NotificationTarget {
  route: string;
  /** The wallet address that must be selected first. */
  recipientAddress?: string;
}

/** Where a tap on a notification leads; null for one that only tells something. */
export function resolveNotificationTarget(data: unknown): NotificationTarget | null {
  if (isSecurityNotificationEnvelope(data)) {
    const route = securityNotificationRoute(data);
    return route === null ? null : { route };
  }
  const { route, recognized, payload, recipientAddress } = resolveNativeImNotificationRoute(data);
  if (recognized) {
    // Whose chat it is can't be told without the address.
    const isNobodys = payload?.kind === 'private' && !recipientAddress;
    return { route: isNobodys ? NATIVE_IM_FALLBACK_ROUTE : route, recipientAddress };
  }
  if (!isClientMessageNotification(data)) return null;
  return { route: resolveClientMessageNotificationRoute(data) };
}
