/*
 * Turns what is known of a group into the snapshot a chat needs: whether the user may write,
 * whether access is denied, and which announcement to show. A fresh context is used as it stands,
 * otherwise one is loaded. A failed load does not throw by itself; it is returned beside a
 * snapshot built from what was known before.
 */
import { abortError } from '@/im/requests/abortError';
import type { ImGroupContextData } from '@/im/requests/groups/groupContext';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { type GroupChatSnapshot, groupChatInfoCache } from '../caches/chatAccessCaches';
import { loadNativeImGroupContext, readNativeImGroupContext } from './groupContext';
import { groupMemberReadFailure } from './groupReadFailure';

export interface GroupChatLoad {
  readonly snapshot: GroupChatSnapshot;
  /** Why the service told nothing new. */
  readonly failure?: unknown;
}

/**
 * What the group allows the user and announces, for the membership of the given revision. Fails only when
 * nobody wants it any more.
 */
export async function loadNativeImGroupChatSnapshot(
  groupId: string,
  membershipScope: string,
  revision: number,
  scope: ImRequestScope,
  held?: GroupChatSnapshot,
): Promise<GroupChatLoad> {
  scope.requireCurrent();
  const requireEntry = groupChatInfoCache.capture(membershipScope);
  const requireCurrent = () => {
    scope.requireCurrent();
    requireEntry();
    if (scope.signal?.aborted) throw abortError('IM group chat scope changed');
  };
  const { data, failure } = await readContext(groupId, membershipScope, {
    ...scope,
    requireCurrent,
  });
  // readContext also catches the errors that requireCurrent throws, so this second check is what
  // ends the call once the scope has changed, instead of passing that off as a failed read.
  requireCurrent();
  const isDenied = failure !== undefined && groupMemberReadFailure(failure) === 'denied';
  const prior = held ?? groupChatInfoCache.peek(membershipScope);
  const snapshot = isDenied
    ? {
        revision,
        denied: true,
        canSendMessages: false,
        announcementLoaded: prior?.announcementLoaded,
      }
    : {
        revision,
        denied: false,
        canSendMessages: data ? canSend(data) : isAllowed(prior, revision),
        ...readAnnouncement(data ?? readNativeImGroupContext(membershipScope)?.data, prior),
      };
  // What is only carried over after a failure is not written, so the cache keeps what it had; a
  // denial is an answer and is stored.
  if (data || isDenied) groupChatInfoCache.write(membershipScope, snapshot);
  return { snapshot, failure };
}

async function readContext(
  groupId: string,
  membershipScope: string,
  scope: ImRequestScope,
): Promise<{ readonly data?: ImGroupContextData; readonly failure?: unknown }> {
  const known = readNativeImGroupContext(membershipScope);
  if (known?.fresh) return { data: known.data };
  try {
    return { data: await loadNativeImGroupContext(groupId, membershipScope, scope) };
  } catch (failure) {
    return { failure };
  }
}

function canSend({ settings, group }: ImGroupContextData): boolean {
  // The setting wins even when it is false; the group's own flag counts only when the setting is
  // null or undefined.
  return settings.canSendMessages ?? group.canSendMessages === true;
}

function isAllowed(prior: GroupChatSnapshot | undefined, revision: number): boolean {
  // With rights known for revision 3, a failed read at revision 3 keeps them, but at revision 4 it
  // gives false, as it does with no prior snapshot.
  return prior?.revision === revision && prior.canSendMessages;
}

function readAnnouncement(
  context: ImGroupContextData | undefined,
  prior: GroupChatSnapshot | undefined,
): Partial<GroupChatSnapshot> {
  if (!context) {
    const { announcement, announcementExpiresAt, announcementLoaded } = prior ?? {};
    return { announcement, announcementExpiresAt, announcementLoaded };
  }
  const now = clock.now();
  // An expiry that cannot be parsed becomes NaN, which is not greater than now, so that
  // announcement is passed over.
  const current = context.announcements.find(
    ({ status, expiresAt }) =>
      status === 'active' && (typeof expiresAt !== 'string' || Date.parse(expiresAt) > now),
  );
  if (!current) return { announcementLoaded: true };
  const { title, content, expiresAt } = current;
  return {
    announcement: `${title} · ${content}`,
    announcementExpiresAt: typeof expiresAt === 'string' ? expiresAt : undefined,
    announcementLoaded: true,
  };
}
