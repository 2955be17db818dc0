/*
 * Draws a thread's buttons in two sets, each bound to its own right. The thread's canEdit brings
 * editing and resolving; the page's canManageContent brings locking and archiving, so a user may
 * see two buttons, four or none. Editing opens another page, while the other three call toggle
 * from the page controller.
 */
import { router } from 'expo-router';
import { View } from 'react-native';
import type { CommunityThread } from '@/im/model/topics/communityRecords';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import type { ThreadPageController } from './useThreadPage';

interface ThreadActionsProps {
  thread: CommunityThread;
  page: Pick<ThreadPageController, 'canManageContent' | 'moderation' | 'toggle'>;
}

/** What can be done with a thread, each time for those who may. */
export function ThreadActions({ thread, page }: ThreadActionsProps) {
  const t = useT();
  const { threadId, canEdit, resolved, locked, archived } = thread;
  // Since toggle sends the opposite of the flag that the page holds, the labels name what a press
  // will do: a locked thread offers to unlock. All three toggles share one moderation task, so
  // they show as loading together.
  const { canManageContent, moderation, toggle } = page;
  if (!canEdit && !canManageContent) return null;
  // Without "as const", variant and size would widen to string and lose the literal types.
  const look = { variant: 'outline', size: 'sm', className: 'w-auto' } as const;
  return (
    <View className="flex-row flex-wrap gap-[8px]">
      {canEdit ? (
        <>
          <AppButton
            {...look}
            text={t('community.editTopic')}
            onPress={() =>
              router.push({
                pathname: '/im/communities/threads/[threadId]/edit',
                params: { threadId },
              })
            }
          />
          <AppButton
            {...look}
            text={t(resolved ? 'community.reopen' : 'community.markResolved')}
            loading={moderation.busy}
            onPress={() => void toggle('resolved')}
          />
        </>
      ) : null}
      {canManageContent ? (
        <>
          <AppButton
            {...look}
            text={t(locked ? 'community.unlock' : 'community.lock')}
            loading={moderation.busy}
            onPress={() => void toggle('locked')}
          />
          <AppButton
            {...look}
            text={t(archived ? 'community.restoreTopic' : 'community.archiveTopic')}
            loading={moderation.busy}
            onPress={() => void toggle('archived')}
          />
        </>
      ) : null}
    </View>
  );
}
