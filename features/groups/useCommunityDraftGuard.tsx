import '@/ui/i18n/messages/communityDrafts';
import { useNavigation } from 'expo-router';
import { usePreventRemove } from 'expo-router/react-navigation';
import { type ReactNode, useRef } from 'react';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../messaging-kit/useNativeImConfirmation';

interface CommunityDraftGuard {
  /** To be drawn by the screen. */
  readonly dialog: ReactNode;
  /** From now on the screen may be left without a question. Comes before the form's own way out. */
  readonly allowLeave: () => void;
}

/**
 * Asks before somebody leaves a form with edits that aren't saved, and holds them while a write waits for its
 * outcome (`pending`). With `mayLeave` they can go all the same: what waits stays on the phone.
 */
export function useCommunityDraftGuard(
  dirty: boolean,
  pending = false,
  mayLeave = false,
): CommunityDraftGuard {
  const t = useT();
  const navigation = useNavigation();
  const isFree = useRef(false);
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  usePreventRemove(dirty || pending, ({ data: { action } }) => {
    const leave = () => navigation.dispatch(action);
    if (isFree.current) leave();
    else if (pending) {
      const stay = { text: t('community.keepEditing'), style: 'cancel' } as const;
      const wayOut = { text: t('community.leaveForNow'), onPress: leave };
      showSystemAlert(t('community.pendingIntent'), undefined, mayLeave ? [stay, wayOut] : [stay]);
    } else {
      showNativeImConfirmation({
        title: t('community.discardTitle'),
        message: t('community.discardHint'),
        cancelLabel: t('community.keepEditing'),
        confirmLabel: t('community.discard'),
        onConfirm: leave,
      });
    }
  });

  return {
    dialog: confirmationDialog,
    allowLeave: () => {
      isFree.current = true;
    },
  };
}
