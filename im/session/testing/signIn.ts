import type { NativeImSessionPayload } from '@/im/requests/bootstrap';

export function messagingPayload(userId: string): NativeImSessionPayload {
  return { userId, token: '', groups: [], permissions: {}, retiredUserIds: [] };
}
