/*
 * Builds a minimal session payload for tests, in which only the user differs.
 */
import type { NativeImSessionPayload } from '@/im/requests/bootstrap';

export function messagingPayload(userId: string): NativeImSessionPayload {
  const permissions = { privateChatEnabled: true };
  return { userId, token: '', groups: [], permissions, retiredUserIds: [] };
}
