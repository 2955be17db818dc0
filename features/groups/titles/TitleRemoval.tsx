/*
 * Shows one of two dialogs about deleting a title. If channels still refer to it, they are listed
 * and the dialog can only be closed; otherwise it asks for a confirmation.
 */
import type { GroupTitle } from '@/im/model/groups/groupTitles';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';

interface TitleRemovalProps {
  title: GroupTitle;
  /** Those that let the holders of the title in: it can't go before them. */
  channels: readonly string[];
  onClose: () => void;
  onRemove: (title: GroupTitle) => void;
}

export function TitleRemoval({ title, channels, onClose, onRemove }: TitleRemovalProps) {
  const t = useT();
  const { name } = title;
  // Without channels the list is empty and the question appears. One channel is enough for the
  // other dialog, which is given no handler for confirming.
  return channels.length > 0 ? (
    <AlertModal
      isOpen
      title={t('common.delete')}
      message={`${t('channelAccess.titleReferenced', { name })}\n\n${channels.join('\n')}`}
      confirmText={t('common.close')}
      onClose={onClose}
    />
  ) : (
    <AlertModal
      isOpen
      title={t('common.delete')}
      message={t('groupTitles.deleteConfirm', { name })}
      cancelText={t('common.cancel')}
      confirmText={t('common.delete')}
      confirmVariant="destructive"
      onClose={onClose}
      onConfirm={() => onRemove(title)}
    />
  );
}
