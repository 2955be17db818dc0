/*
 * Gathers what is already in memory about a message's sender and group, and hands it to the
 * notifier. The lookups only peek at caches and the given state, so a missing name stays missing
 * instead of delaying the alert. Whether the alert is wanted is checked first here, and the same
 * check goes along to the notifier.
 */
import { captureError } from '@/api/log/captureError';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { personName } from '@/im/model/personName';
import { type ImRecord, isFilledText } from '@/im/requests/answers';
import { peekImPrivateBlocks } from '@/im/requests/privateBlocks';
import { peekNativeImSenderProfile } from '../caches/profiles';
import { nativeImResourceScope } from '../caches/resourceCache';
import type { NativeImValues } from '../nativeImState';
import type { NativeImSessionCapture } from '../sessionCapture';
import { notifyNativeImMessage } from './messageAlerts';

/** Alerts the user with what is known of the sender and the group; nobody waits for it. */
export async function alertToMessage(
  message: NativeImMessage,
  recipient: NativeImSessionCapture,
  accountAddress: string | undefined,
  { groups, profiles }: Pick<NativeImValues, 'groups' | 'profiles'>,
  isCurrent: () => boolean,
): Promise<void> {
  const { conversationKind, targetId, senderUserId } = message;
  const isGroup = conversationKind === 'group';
  // An unknown block list counts as blocked, so a private message raises no alert until the list
  // is there. Groups get an empty set: a private block doesn't silence someone in a group.
  const isFromFriendly = () => {
    const blocks = isGroup ? peekImPrivateBlocks(recipient.userId) : new Set<string>();
    return blocks !== undefined && !blocks.has(senderUserId);
  };
  const isWanted = () => isCurrent() && isFromFriendly();
  if (!isWanted()) return;
  const { generation, userId } = recipient;
  const scope = nativeImResourceScope(generation, userId);
  // The sender cache wins over the store's profiles; the empty object lets the name helpers run
  // for a stranger.
  const sender = peekNativeImSenderProfile(scope, senderUserId) ?? profiles.get(senderUserId) ?? {};
  const group = isGroup ? groups.find(({ id }) => id === targetId) : undefined;
  const alert = {
    message,
    recipient,
    accountAddress,
    senderName: personName(sender),
    senderUid: firstText(sender, ['publicUid', 'address']),
    group: group && { name: firstText(group, ['name']), isOfficial: group.official === true },
  };
  try {
    await notifyNativeImMessage(alert, isWanted);
  } catch (error) {
    if (isCurrent()) captureError(error, { operation: 'native_im_message_notification' });
  }
}

/**
 * The order of the fields decides: a filled publicUid wins, else the address is taken.
 */
function firstText(record: ImRecord, fields: readonly string[]): string | undefined {
  return fields.map((field) => record[field]).find(isFilledText);
}
