import type { ImConversationKind } from '@/im/model/conversationKey';
import { transportConversationType } from '@/im/model/wireMapping';
import { recordsIn } from '@/im/requests/answers';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import {
  changeTransportConversation,
  listTransportConversations,
} from '@/im/requests/transportRequests';
import { clearLocalImHistory } from './localHistory';

/** Its check runs before and after each step: what has reached the service by then stays. */
type Guard = Pick<ImRequestScope, 'requireCurrent'>;

/** False for a conversation that isn't listed. */
export async function getImConversationMuted(
  kind: ImConversationKind,
  targetId: string,
  guard: Guard,
): Promise<boolean> {
  guard.requireCurrent();
  const conversations = recordsIn(await listTransportConversations(), 'conversations');
  guard.requireCurrent();
  const type = transportConversationType(kind);
  const conversation = conversations.find(
    (entry) => entry.targetId === targetId && entry.conversationType === type,
  );
  return conversation?.muted === true;
}

export function setImConversationMuted(
  kind: ImConversationKind,
  targetId: string,
  muted: boolean,
  guard: Guard,
): Promise<void> {
  return change(kind, targetId, { muted }, guard);
}

/** On the service and on this device; there only up to the given time, if there is one. */
export async function clearImConversationHistory(
  kind: ImConversationKind,
  targetId: string,
  userId: string,
  guard: Guard,
  clearedAt?: number,
): Promise<void> {
  await change(kind, targetId, { clearHistory: true }, guard);
  await clearLocalImHistory(kind, targetId, userId, clearedAt || undefined);
  guard.requireCurrent();
}

/** Takes it off the list, until somebody writes there again. */
export function removeImConversation(
  kind: ImConversationKind,
  targetId: string,
  guard: Guard,
): Promise<void> {
  return change(kind, targetId, { remove: true }, guard);
}

export async function removeRetiredImPrivateConversation(
  targetId: string,
  userId: string,
  guard: Guard,
): Promise<void> {
  await clearImConversationHistory('private', targetId, userId, guard);
  await removeImConversation('private', targetId, guard);
}

async function change(
  kind: ImConversationKind,
  targetId: string,
  setting:
    | { readonly muted: boolean }
    | { readonly clearHistory: true }
    | { readonly remove: true },
  guard: Guard,
): Promise<void> {
  guard.requireCurrent();
  const conversationType = transportConversationType(kind);
  await changeTransportConversation({ targetId, conversationType, ...setting });
  guard.requireCurrent();
}
