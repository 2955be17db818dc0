import '@/ui/i18n/messages/communityDrafts';
import { captureError } from '@/api/log/captureError';
import type { CommunityTask } from '@/im/session/topics/communityTask';
import type { CommunityIntent } from '@/im/session/topics/useCommunityIntent';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';

interface CommunityDiscardProps {
  intent: Pick<CommunityIntent<never>, 'canDiscard' | 'discard'>;
  /** Shows what went wrong with it. */
  task: Pick<CommunityTask, 'setError'>;
}

/** Gives up what a form had sent earlier. Draws nothing as long as that may still be settled. */
export function CommunityDiscard({ intent, task }: CommunityDiscardProps) {
  const t = useT();
  const discard = async () => {
    try {
      await intent.discard();
      task.setError(null);
    } catch (error) {
      captureError(error, { feature: 'community', action: 'discard' });
    }
  };
  return intent.canDiscard ? (
    <AppButton variant="outline" text={t('community.discard')} onPress={discard} />
  ) : null;
}
