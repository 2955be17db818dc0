/*
 * Picks the settings page of a chat: the id becomes groupId for a group, userId otherwise.
 */
import type { ImConversationKind } from '@/im/model/conversationKey';

export function nativeImChatSettingsRoute(kind: ImConversationKind, id: string) {
  return kind === 'group'
    ? ({ pathname: '/im/groups/[groupId]/settings', params: { groupId: id } } as const)
    : ({ pathname: '/im/private/[userId]/settings', params: { userId: id } } as const);
}
