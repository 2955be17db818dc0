import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import {
  RETIRED_IM_USER_IDS,
  RETIRED_SOCIAL_UIDS,
  RETIRED_WALLET_ACCOUNT_IDS,
} from '@/config/messaging';
import type { NativeImMessage } from './nativeImMessage';

const NOT_FOUND = 40004;

/** What the service tells of retired accounts when a session starts. */
interface RetiredUsersReport {
  readonly userId: string;
  readonly retiredUserIds?: readonly string[];
}

/** Those that the app knows come first. */
export function retiredImUserIds(
  report?: Pick<RetiredUsersReport, 'retiredUserIds'>,
): ReadonlySet<string> {
  return new Set([...RETIRED_IM_USER_IDS, ...(report?.retiredUserIds ?? [])]);
}

/** Null for a message of a retired user; a quote of one loses its preview. */
export function visibleRetiredImMessage(
  message: NativeImMessage,
  retiredUserIds: ReadonlySet<string>,
): NativeImMessage | null {
  if (retiredUserIds.has(message.senderUserId)) return null;
  const { reply, ...rest } = message;
  return reply && retiredUserIds.has(reply.senderUserId) ? rest : message;
}

/** Whether the stored messages of an account belong to one that the app knows as retired. */
export function isBundledRetiredImCacheScope(scope: { readonly accountId?: string }): boolean {
  const accountId = scope.accountId?.trim() ?? '';
  return (
    RETIRED_SOCIAL_UIDS.some((uid) => accountId.endsWith(`:${uid}`)) ||
    RETIRED_WALLET_ACCOUNT_IDS.some(
      (id) =>
        accountId === id ||
        accountId.startsWith(`wallet-core:${id}:`) ||
        accountId.startsWith(`wallet-core-social:${id}:`),
    )
  );
}

/**
 * Removes the chats with retired users, one after the other; what fails doesn't hold up the rest. One that the
 * service doesn't know is gone already.
 */
export async function purgeRetiredNativeConversations(
  report: RetiredUsersReport,
  isCurrent: () => boolean,
  removeConversation: (
    targetId: string,
    userId: string,
    guard: { readonly requireCurrent: () => void },
  ) => Promise<void>,
): Promise<void> {
  const requireCurrent = () => {
    if (!isCurrent()) throw new Error('IM session changed');
  };
  for (const targetId of retiredImUserIds(report)) {
    if (!isCurrent()) return;
    if (!targetId || targetId === report.userId) continue;
    try {
      await removeConversation(targetId, report.userId, { requireCurrent });
    } catch (error) {
      if (isCurrent() && !isUnknown(error))
        captureError(error, { operation: 'native_im_retired_chat_purge' });
    }
  }
}

function isUnknown(error: unknown): boolean {
  return error instanceof AppBusinessError && error.code === NOT_FOUND;
}
