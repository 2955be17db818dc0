/*
 * Builds the buttons for each announcement card and for the old text, and gives back the
 * confirmation dialog that the screen must draw for deletions to be confirmed. Changes go to the
 * shared `holder`, which keeps their errors in its state; editing is handed to `onEdit`. Whoever
 * can't manage the group gets empty lists.
 */
import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import type { CardAction } from './CardActions';
import type { GroupAnnouncementsView } from './useNativeImGroupAnnouncements';

/** What whoever runs the group can do with each announcement; nothing for others. */
export function useAnnouncementActions(
  { holder, canManage, hasItems }: GroupAnnouncementsView,
  onEdit: (item: ImGroupAnnouncement) => void,
) {
  const t = useT();
  const toast = useAppToast();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // Pressing opens the dialog; `remove` runs once the user confirms.
  const deletion = (title: string, remove: () => void): CardAction => ({
    label: t('social.groupAnnouncementDelete'),
    danger: true,
    onPress: () =>
      showNativeImConfirmation({
        title: t('social.groupAnnouncementDelete'),
        message: t('social.groupAnnouncementDeleteConfirm', { title }),
        cancelLabel: t('common.cancel'),
        confirmLabel: t('social.groupAnnouncementDelete'),
        onConfirm: remove,
      }),
  });
  const remove = async ({ id }: ImGroupAnnouncement) => {
    // No message on failure here, since the holder's state carries the error.
    if (!(await holder.remove(id))) return;
    toast.show({ message: t('social.groupAnnouncementDeleted'), action: 'success' });
  };
  // Drafts have no order to change. Of three published ones, index 0 gets "down", 1 gets both and
  // 2 gets "up"; a single one gets neither.
  const movesOf = ({ id, status }: ImGroupAnnouncement, index: number, count: number) => {
    if (status === 'draft') return [];
    const up = {
      label: t('social.groupAnnouncementMoveUp'),
      onPress: () => void holder.move(id, -1),
    };
    const down = {
      label: t('social.groupAnnouncementMoveDown'),
      onPress: () => void holder.move(id, 1),
    };
    return [...(index > 0 ? [up] : []), ...(index < count - 1 ? [down] : [])];
  };
  const ofLegacy = (): readonly CardAction[] => {
    if (!canManage) return [];
    // The old text has no title, so its general label stands in the question.
    const clear = deletion(t('social.groupAnnouncementLegacy'), () => void holder.removeLegacy());
    const take = {
      label: t('social.groupAnnouncementImport'),
      onPress: () => void holder.importLegacy(t('social.groupAnnouncements')),
    };
    // Importing is offered while the list is empty; once there are items, the old text can just be
    // deleted.
    return hasItems ? [clear] : [take, clear];
  };
  return {
    confirmationDialog,
    ofLegacy: ofLegacy(),
    /** The place is that among those of the same kind. */
    ofItem: (item: ImGroupAnnouncement, index: number, count: number): readonly CardAction[] =>
      canManage
        ? [
            { label: t('social.groupAnnouncementEdit'), onPress: () => onEdit(item) },
            ...movesOf(item, index, count),
            deletion(item.title || t('social.groupAnnouncements'), () => void remove(item)),
          ]
        : [],
  };
}
