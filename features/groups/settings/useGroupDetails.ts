/*
 * Gathers what the page of a group needs: its settings, the conversation, the viewer, the open
 * sheet and the handlers of its rows. One sheet at most is open, held as state and dropped when
 * the scene loses focus. Leaving goes through a dialog first, then settings.leave, then the move
 * to the list of groups.
 */
import '@/ui/i18n/messages/groupSettings';
import { router } from 'expo-router';
import { useState } from 'react';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useNativeImConversationSettings } from '@/im/session/useNativeImConversationSettings';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import type { GroupSheet } from './groupSheet';
import { useNativeImGroupSettings } from './useNativeImGroupSettings';

export type GroupDetails = ReturnType<typeof useGroupDetails>;

/** A group's page: what it shows, and what its rows do. */
export function useGroupDetails(groupId: string) {
  const t = useT();
  const toast = useAppToast();
  const settings = useNativeImGroupSettings(groupId);
  const conversation = useNativeImConversationSettings('group', groupId);
  const { payload, profiles } = useNativeImFields('payload', 'profiles');
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const isFocused = useNativeImSceneFocus();
  const [sheet, setSheet] = useState<GroupSheet | null>(null);
  // It would lie over whatever page comes next.
  if (sheet && !isFocused) setSheet(null);

  const leave = async () => {
    // Handed to settings.leave, not called here, so that leave decides when the history goes.
    const clear = () => conversation.clearHistory({ removeConversation: true });
    const left = await settings.leave(clear);
    // No result means the user hasn't left, and the page stays. Past this point the group is left
    // even if its history wasn't cleared, so the latter earns only a warning.
    if (!left) return;
    router.replace('/im/groups');
    if (!left.historyCleared) {
      toast.show({ message: t('social.groupLeftHistoryNotCleared'), action: 'warning' });
    }
  };
  return {
    groupId,
    settings,
    conversation,
    viewer: {
      currentUserId: payload?.userId ?? '',
      isPlatformAdmin: payload?.permissions.isAdmin === true,
    },
    profiles,
    sheet,
    openSheet: (next: GroupSheet) => {
      // The sheets share the error of the settings; an old one would else show up in the next
      // sheet.
      settings.forgetError();
      setSheet(next);
    },
    closeSheet: () => setSheet(null),
    openMember: (userId: string) =>
      router.push({ pathname: '/im/social/user/[userId]', params: { userId, groupId } }),
    askToLeave: () =>
      showNativeImConfirmation({
        title: t('social.groupLeaveTitle'),
        message: t('social.groupLeaveConfirm'),
        cancelLabel: t('common.cancel'),
        confirmLabel: t('social.groupConfirmLeave'),
        onConfirm: () => void leave(),
      }),
    confirmationDialog,
  };
}
