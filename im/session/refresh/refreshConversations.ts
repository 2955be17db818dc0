/*
 * Asks the service for the conversations, prepares them and merges them into the held list. Group
 * changes get an earlier message as preview, retired users are taken out, and blocked mentions are
 * filtered before the merge. The state at the start is captured first, since the merge needs it to
 * tell what changed here meanwhile. After each wait the scope is checked, so a session that has
 * ended gets no write.
 */
import { captureError } from '@/api/log/captureError';
import { conversationKey, conversationKind } from '../../model/conversationKey';
import { isGroupMembershipControl } from '../../model/groups/membershipControl';
import type { NativeImConversation } from '../../model/nativeImConversation';
import { retiredImUserIds, visibleRetiredImMessage } from '../../model/retiredUsers';
import { toNativeImConversation } from '../../model/toNativeImConversation';
import { toNativeImMessage } from '../../model/toNativeImMessage';
import type { ImTransportConversation } from '../../model/transportMessage';
import { getImConversations } from '../../transport/conversations';
import { getImMessages } from '../../transport/history';
import type { NativeImWriter } from '../nativeImWriter';
import type { NativeImScope } from '../sessionScope';
import { captureGroupTopicAccessRevisions } from '../topics/topicAccess';
import { mergeRefreshedConversations } from './mergeRefreshedConversations';
import { withoutBlockedMentions } from './withoutBlockedMentions';

/** "none" loads no profiles, "reload" all of them anew. */
type ProfileLoading = 'none' | 'missing' | 'reload';

/**
 * How many locally stored messages are read to find one that the list can show.
 */
const PREVIEW_DEPTH = 20;

/** Brings the conversations up to date with the service. */
export async function refreshNativeImConversations(
  writer: NativeImWriter,
  { owner, isLive }: NativeImScope,
  profiles: ProfileLoading,
): Promise<void> {
  const { userId } = owner;
  const topicAccess = captureGroupTopicAccessRevisions();
  // Both captures must precede the request. Taken after it, a message that came in meanwhile would
  // look as if it had been there from the start.
  const atStart = new Map(writer.getSdkConversations().map((each) => [each.key, each]));
  const found = await getImConversations();
  if (!isLive()) return;
  const previewed = await Promise.all(
    found.map((conversation) => previewGroupChange(conversation, atStart, userId)),
  );
  if (!isLive()) return;

  const retiredUserIds = retiredImUserIds(writer.getState().payload ?? undefined);
  // Drops conversations that can't be converted, and private chats with retired users.
  const listed = previewed.flatMap((conversation) => {
    const converted = toNativeImConversation(conversation, userId);
    return (converted && withoutRetired(converted, retiredUserIds)) ?? [];
  });
  const refreshed = await withoutBlockedMentions(listed, writer.getState().messages, userId);
  if (!isLive()) return;
  // The merge gets the list as held at this moment, not `atStart`, so changes made during the
  // waits are part of it.
  writer.setSdkConversations((held) =>
    mergeRefreshedConversations(held, { refreshed, atStart, topicAccess, retiredUserIds }),
  );
  if (profiles === 'none') return;
  // Nobody waits for names: the next refresh may have messages to bring.
  void writer
    .getState()
    .hydrateProfiles(refreshed.flatMap(shownUserIds), owner, { force: profiles === 'reload' });
}

/** Who came and went is told in the chat, not in the list: there the message before it stands. */
async function previewGroupChange(
  conversation: ImTransportConversation,
  atStart: ReadonlyMap<string, NativeImConversation>,
  userId: string,
): Promise<ImTransportConversation> {
  const { lastMessage, conversationType, targetId = '' } = conversation;
  const kind = conversationKind(conversationType);
  // Just a group change needs a preview; everything else passes through untouched.
  if (!kind || !lastMessage || !isGroupMembershipControl(lastMessage)) return conversation;
  // The list has a message already, and the merge falls back to the held one if the told
  // conversation has none, so the history needn't be read.
  if (atStart.get(conversationKey(kind, targetId))?.latest) return conversation;
  try {
    const stored = await getImMessages(kind, targetId, 0, PREVIEW_DEPTH, 'local', userId);
    // Messages that can't be converted fall out first. Of sent times 3, 9 and 5, the one at 9
    // becomes the preview.
    const [newest] = stored
      .flatMap((message) => toNativeImMessage(message, userId) ?? [])
      .sort((one, other) => other.sentTime - one.sentTime);
    // With nothing to show, `lastMessage` becomes undefined and the conversation stays in the list
    // without a preview.
    return { ...conversation, lastMessage: newest?.raw };
  } catch (error) {
    // A failed read costs this one preview. Thrown on, it would reject the `Promise.all` and with
    // it the whole refresh.
    captureError(error, { operation: 'native_im_group_control_preview' });
    return conversation;
  }
}

function withoutRetired(
  conversation: NativeImConversation,
  retiredUserIds: ReadonlySet<string>,
): NativeImConversation | undefined {
  const { kind, targetId, latest } = conversation;
  if (kind === 'private' && retiredUserIds.has(targetId)) return undefined;
  const visible = latest && visibleRetiredImMessage(latest, retiredUserIds);
  if (visible === latest) return conversation;
  // `raw` is cleared too, so that it can't disagree with the message now shown. A group stays
  // listed even if no message is left.
  return { ...conversation, latest: visible ?? undefined, raw: undefined };
}

/**
 * Empty ids are filtered out, but an id may come twice: in a private chat whose other user wrote
 * last, target and sender are the same.
 */
function shownUserIds({ kind, targetId, latest }: NativeImConversation): readonly string[] {
  return [kind === 'private' ? targetId : '', latest?.senderUserId ?? ''].filter(Boolean);
}
