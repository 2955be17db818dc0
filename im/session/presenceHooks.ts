/*
 * Gives components the online state of chat partners and contacts, and keeps it up to date by
 * polling. Both hooks read one shared snapshot for the user's scope, and their polls write answers
 * to that scope instead of returning them, so one hook can show what another has learnt. Each
 * answer is checked against the current scope before it is written, because the user may have
 * changed while it was under way.
 */
import { getImSocialPresence } from '../requests/presence';
import {
  IM_PRIVATE_CONVERSATION_LIST_FRESH_MS,
  listImPrivateConversations,
} from '../requests/privateConversations';
import { imDirectoryProjectionObservedAt } from '../requests/projectionRead';
import {
  captureNativeImPresenceWriter,
  nativeImPresenceScope,
  readNativeImPresence,
} from './caches/presence';
import { getPrivateCacheRevision } from './caches/privateCaches';
import { useNativeImPresenceSnapshot } from './caches/useNativeImPresenceSnapshot';
import type { NativeImState } from './nativeImState';
import { useNativeImSelector, useNativeImStateReader } from './useNativeIm';
import { useNativeLivePolling } from './useNativeLivePolling';

interface SocialPresenceOptions {
  readonly userId?: string;
  /** False only shows what others have learnt. */
  readonly refreshEnabled?: boolean;
}

const USER = 'user:';
const SOCIAL_POLL_MS = 15_000;

/** Who of the user's chat partners is online, by user id; nobody of whom that isn't known. */
export function useNativeImPrivatePresence(enabled = true): ReadonlyMap<string, boolean> {
  const { scope, isUser, isCurrent } = usePresenceScope();
  const presence = useNativeImPresenceSnapshot(scope);
  useNativeLivePolling({
    roomId: 'private-presence',
    scopeKey: scope,
    enabled: enabled && isUser,
    intervalMs: IM_PRIVATE_CONVERSATION_LIST_FRESH_MS,
    operation: 'native_im_private_presence',
    load: (isValid) => loadPrivatePresence(scope, () => isValid() && isCurrent()),
  });

  const online = new Map<string, boolean>();
  // Without a signed-in user the map stays empty, whatever the snapshot holds.
  for (const key of isUser ? presence.keys() : []) {
    if (!key.startsWith(USER)) continue;
    // The snapshot has other keys too, so only those with the prefix count: 'user:42' gives '42'.
    const userId = key.slice(USER.length);
    const isOnline = readNativeImPresence(presence, { userId });
    // Null means unknown and is left out, so a missing entry must not be read as offline.
    if (isOnline !== null) online.set(userId, isOnline);
  }
  return online;
}

/** Whether one contact is online; undefined while nobody knows, or may know. */
export function useNativeImSocialPresence(
  socialUid: string | undefined,
  enabled = true,
  { userId, refreshEnabled = true }: SocialPresenceOptions = {},
): boolean | undefined {
  const { scope, isUser, isCurrent } = usePresenceScope();
  const presence = useNativeImPresenceSnapshot(scope);
  // Trimmed once, so that the poll, the comparison with the answer and the lookup use the same id.
  // An empty one turns the poll off.
  const contact = socialUid?.trim() ?? '';
  useNativeLivePolling({
    roomId: 'social-presence',
    scopeKey: [scope, userId ?? '', contact].join(':'),
    enabled: enabled && refreshEnabled && isUser && contact !== '',
    intervalMs: SOCIAL_POLL_MS,
    operation: 'native_im_social_presence',
    load: async (isValid) => {
      if (!isCurrent()) return;
      const report = captureNativeImPresenceWriter(scope);
      const answer = await getImSocialPresence(contact);
      // Asked again after the wait, as the poll or the user's scope may have ended in the
      // meantime.
      if (!isValid() || !isCurrent()) return;
      // An answer about another contact isn't taken as this one's state; undefined is reported
      // instead.
      const online = answer.socialUid === contact ? answer.online : undefined;
      report([{ userId, socialUid: contact, online, onlineVisible: answer.onlineVisible }]);
    },
  });
  // refreshEnabled plays no part here: when false it stops the poll, but what is known still
  // shows.
  if (!enabled || !isUser) return undefined;
  return readNativeImPresence(presence, { userId, socialUid: contact }) ?? undefined;
}

async function loadPrivatePresence(scope: string, isWanted: () => boolean): Promise<void> {
  if (!isWanted()) return;
  // Noted before the request, so that a failure can be told apart from one that overlaps with a
  // change of the private cache.
  const revision = getPrivateCacheRevision();
  const report = captureNativeImPresenceWriter(scope);
  try {
    const chats = await listImPrivateConversations({ reuseRecent: true });
    // The list may be a recent one used again, so its own time of observation goes along rather
    // than the present time.
    if (isWanted()) report(chats, imDirectoryProjectionObservedAt(chats));
  } catch (error) {
    // After a change of what people allow, the failure tells nothing.
    if (isWanted() && revision === getPrivateCacheRevision()) throw error;
  }
}

function usePresenceScope() {
  const readState = useNativeImStateReader();
  const scope = useNativeImSelector(scopeOf);
  const isUser = useNativeImSelector(({ payload }) => Boolean(payload?.userId));
  // isCurrent reads the store when it is called, not when the component renders, so a load that is
  // still waiting notices a new user or generation.
  return { scope, isUser, isCurrent: () => scopeOf(readState()) === scope };
}

const scopeOf = ({ session, payload }: NativeImState) =>
  nativeImPresenceScope(session.generationRef.current, payload?.userId);
