import { clock } from '@/platform/clock/clock';
import { nativeImConversationActivityTime } from '../model/conversationList';
import type { NativeImConversation } from '../model/nativeImConversation';
import type { NativeImMessage } from '../model/nativeImMessage';

/**
 * Now, as far as a chat's messages are concerned: never before the newest one held. Our clock follows the
 * service's to a second or two only. Whatever is compared with the times of messages takes this time.
 */
export function nativeImMessageNow(
  messages: readonly NativeImMessage[] = [],
  conversation?: NativeImConversation,
): number {
  const newest = messages.at(-1)?.sentTime ?? 0;
  const activity = conversation ? nativeImConversationActivityTime(conversation) : 0;
  return Math.max(clock.now(), newest, activity);
}
