import '@/ui/i18n/messages/communityDrafts';
import type { CommunityIntent } from '@/im/session/topics/useCommunityIntent';
import type { CommunityTaskHolder } from '@/im/session/topics/useCommunityTask';
import { useT } from '@/ui/i18n/t';
import { CommunityDiscard } from '../../groups/CommunityDiscard';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityNotice } from '../../groups/CommunityNotice';

interface DraftRecoveryProps {
  intent: Omit<CommunityIntent<never>, 'execute' | 'restored'>;
  task: Pick<CommunityTaskHolder, 'busy' | 'setError'>;
}

/** Comes first in a form that can't be used, as nobody can read what it had sent earlier. */
export function UnreadableDraft({ intent, task }: DraftRecoveryProps) {
  const { error, retryRecovery } = intent;
  return error ? (
    <>
      <CommunityError error={error} retry={retryRecovery} />
      <CommunityDiscard intent={intent} task={task} />
    </>
  ) : null;
}

/** Stands above the button that sends again what has no outcome yet. */
export function PendingDraft({ intent, task }: DraftRecoveryProps) {
  const t = useT();
  // What is being sent has an outcome soon.
  return intent.pending && !task.busy ? (
    <>
      <CommunityNotice message={t('community.pendingIntent')} />
      <CommunityDiscard intent={intent} task={task} />
    </>
  ) : null;
}
