import { getAppApiBaseUrl } from '@/config/environment';

/** Takes the place of `im/requests/topics/realtimeApiOrigin` in the open build, so that chats run there, too. */
export function getRealtimeApiOrigin(): string {
  return new URL(getAppApiBaseUrl()).origin;
}

/** There is always one here. */
export const findRealtimeApiOrigin = getRealtimeApiOrigin;
