/*
 * Moves the writer to a new session payload in one batch, after the cached chats, messages and
 * profiles have been filtered by that payload's retired user ids.
 */
import { retiredImUserIds } from '../../model/retiredUsers';
import type { NativeImSessionPayload } from '../../requests/bootstrap';
import { removeRetiredUsersFromCache } from '../../storage/snapshot/removeRetiredUsers';
import type { NativeImWriter } from '../nativeImWriter';

/** From now on the user messages; of retired users nothing is left. */
export function publishSession(writer: NativeImWriter, payload: NativeImSessionPayload): void {
  const { messages, privateConversations, profiles, ...held } = writer.getState();
  // Compares with the payload held before the batch replaces it. Without a held payload this is
  // false, so the groups come from the new payload.
  const isSameUser = held.payload?.userId === payload.userId;
  const conversations = writer.getSdkConversations();
  const visible = removeRetiredUsersFromCache(
    { conversations, messages, privateConversations, profiles },
    retiredImUserIds(payload),
  );
  writer.batch(() => {
    writer.setSdkConversations(visible.conversations);
    writer.setMessages(visible.messages);
    writer.write({
      payload,
      groups: isSameUser ? held.groups : payload.groups,
      privateConversations: visible.privateConversations,
      profiles: visible.profiles,
      socialActivation: null,
    });
  });
}
