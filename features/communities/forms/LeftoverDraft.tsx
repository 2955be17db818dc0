import '@/ui/i18n/messages/communityDrafts';
import { useCommunityIntent } from '@/im/session/topics/useCommunityIntent';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { useT } from '@/ui/i18n/t';
import { CommunityDiscard } from '../../groups/CommunityDiscard';
import { CommunityNotice } from '../../groups/CommunityNotice';

interface LeftoverDraftProps {
  scope: string;
  isDraft: (payload: unknown) => payload is unknown;
}

/** What a form had sent before the user lost the right to use it: it can't be sent again, only given up. */
export function LeftoverDraft({ scope, isDraft }: LeftoverDraftProps) {
  const t = useT();
  const { pending, discard } = useCommunityIntent(scope, isDraft);
  const task = useCommunityTask(`leftover:${scope}`);
  return pending ? (
    <>
      <CommunityNotice message={t('community.pendingIntent')} />
      <CommunityDiscard intent={{ canDiscard: true, discard }} task={task} />
    </>
  ) : null;
}
