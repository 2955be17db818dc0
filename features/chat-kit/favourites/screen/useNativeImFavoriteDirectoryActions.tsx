/*
 * Puts a question before the directory's two removals. The returned functions only open a dialog;
 * the directory is called once the user confirms. Both dialogs come back as one element, which the
 * caller must render, or the questions have nowhere to appear.
 */
import '@/ui/i18n/messages/favoriteFolders';
import '@/ui/i18n/messages/messagingFavorites';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../../../messaging-kit/useNativeImConfirmation';
import type { ImSocialFavoriteItem, ImSocialFolder } from '../server/favoriteRecords';
import { useDeleteQuestion } from '../useDeleteQuestion';
import type { FavoriteDirectory } from './FavoriteDirectory';

/** Deletes folders and favourites, each after a question. The dialog is to be drawn by the caller. */
export function useNativeImFavoriteDirectoryActions(directory: FavoriteDirectory) {
  const t = useT();
  // Folders and favourites have separate confirmations, since their questions differ in wording.
  const folders = useNativeImConfirmation();
  const items = useDeleteQuestion();
  return {
    confirmationDialog: (
      <>
        {folders.confirmationDialog}
        {items.confirmationDialog}
      </>
    ),
    removeFolder: (folder: ImSocialFolder) =>
      folders.showNativeImConfirmation({
        title: t('social.deleteFolder'),
        message: t('social.deleteFolderConfirm'),
        cancelLabel: t('common.cancel'),
        confirmLabel: t('social.delete'),
        // The promise is let go, so the dialog does not wait for the removal to end.
        onConfirm: () => void directory.removeFolder(folder),
      }),
    removeItem: (item: ImSocialFavoriteItem) =>
      items.askToDelete(() => void directory.removeItem(item)),
  };
}
