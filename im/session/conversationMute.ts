/*
 * Sets a conversation's mute switch and, for a group, also its notification preference. The
 * conversation's switch goes first, and other kinds end there. If the preference fails or comes
 * back different, the first switch is reversed and the caller gets the error.
 */
import { captureError } from '@/api/log/captureError';
import type { ImConversationKind } from '../model/conversationKey';
import { updateImGroupPreferences } from '../requests/groups/groupPreferences';
import type { ImRequestScope } from '../requests/requestIdentity';
import { setImConversationMuted } from '../transport/conversationOperations';

interface MuteChange {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly muted: boolean;
  readonly scope: ImRequestScope;
}

/** A group has the switch in two places: when the second doesn't take it, the first is put back. */
export async function applyNativeImConversationMuted(change: MuteChange): Promise<void> {
  const { kind, targetId, muted, scope } = change;
  await setImConversationMuted(kind, targetId, muted, scope);
  if (kind !== 'group') return;
  try {
    const saved = await updateImGroupPreferences(targetId, { notificationsMuted: muted }, scope);
    // An answer without the field counts as saved: when muting, undefined passes and false throws.
    if ((saved.notificationsMuted ?? muted) !== muted) {
      throw new Error('Group notification preference was not saved');
    }
  } catch (error) {
    // A rollback that fails is only reported, so the caller still gets the error that caused it.
    await setImConversationMuted(kind, targetId, !muted, scope).catch((rollbackError) =>
      captureError(rollbackError, { operation: 'native_im_group_mute_rollback' }),
    );
    throw error;
  }
}
