/*
 * Gets a group chat's remembered reading position and the messages around it into memory before
 * the chat opens. One function tells from memory alone whether that is already so; the other loads
 * what is lacking from the phone's storage, under a time limit. Both build the same memory key, so
 * they look at the same remembered place.
 */
import { captureError } from '@/api/log/captureError';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImState } from '@/im/session/nativeImState';
import {
  hydrateNativeImChatViewportMemory,
  nativeImChatViewportMemoryKey,
  readNativeImChatViewportMemory,
} from '@/im/storage/viewportMemory';

type Group = Pick<NativeImConversation, 'key' | 'targetId'>;
type ReadState = () => NativeImState;

/** Nobody waits longer than this for a chat to open. */
const LIMIT_MS = 160;

/** Whether the chat can show at once the place where the user left it. */
export function isGroupEntryReady(group: Group, { payload, messages }: NativeImState): boolean {
  const memory = readNativeImChatViewportMemory(memoryKeyOf(group, payload?.userId));
  const held = messages.get(group.key) ?? [];
  const anchorId = memory?.anchorMessageId;
  // A memory without an anchor is enough as long as some messages are held; with an anchor, that
  // very message has to be among them.
  if (!memory || held.length === 0) return false;
  return anchorId === undefined || held.some(({ id }) => id === anchorId);
}

/** Reads what this phone has stored around that place; ends in time, whatever becomes of it. */
export async function prepareGroupEntry(
  group: Group,
  readState: ReadState,
  isWanted: () => boolean,
): Promise<void> {
  // Turns false once the race is over, which also stops late work: if reading the memory takes 300
  // ms, the race ends at 160 and neither load below is started.
  let isPending = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const isCurrent = () => isPending && isWanted();
  const limit = new Promise<void>((resolve) => {
    timer = setTimeout(resolve, LIMIT_MS);
  });
  // Caught here and not around the race, so that a failure after the limit doesn't become an
  // unhandled rejection.
  const load = loadGroupEntry(group, readState, isCurrent).catch((error) => {
    if (isCurrent()) captureError(error, { operation: 'native_im_prepare_group_entry' });
  });
  await Promise.race([load, limit]);
  clearTimeout(timer);
  isPending = false;
}

async function loadGroupEntry(
  group: Group,
  readState: ReadState,
  isCurrent: () => boolean,
): Promise<void> {
  const { targetId, key } = group;
  const { payload, messages, loadConversation } = readState();
  const { anchorMessageId: messageId } = await hydrateNativeImChatViewportMemory(
    memoryKeyOf(group, payload?.userId),
  );
  const isHeld = messages.get(key)?.some(({ id }) => id === messageId) === true;
  if (messageId && !isHeld && isCurrent()) {
    await loadConversation('group', targetId, { localGroupAnchor: { messageId, isCurrent } });
  }
  // The state is read afresh, since the load around the anchor may have filled the list in the
  // meantime.
  if (isCurrent() && !readState().messages.get(key)?.length) {
    await loadConversation('group', targetId, { localOnly: true, isCurrent });
  }
}

function memoryKeyOf({ targetId }: Group, userId: string | undefined): string {
  return nativeImChatViewportMemoryKey({ userId, kind: 'group', targetId, topicId: 'general' });
}
