import '@/ui/i18n/messages/messagingFavorites';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';

/** Asks before something that was kept is deleted. The dialog is to be drawn by the caller. */
export function useDeleteQuestion() {
  const t = useT();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const askToDelete = (onConfirm: () => void) =>
    showNativeImConfirmation({
      title: t('social.favoriteDeleteTitle'),
      message: t('social.favoriteDeleteConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.favoriteConfirmDelete'),
      onConfirm,
    });
  return { askToDelete, confirmationDialog };
}
