/*
 * Loads a thread and opens its editor if the thread says that it can be edited. Until then, or if
 * it can't, a shared gate view takes the form's place and gets the error, the refresh and the
 * refusal to show.
 */
import '@/ui/i18n/messages/communityThreads';
import '@/ui/i18n/messages/communityForms';
import { getCommunityThread } from '@/im/requests/topics/communityThreads';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useT } from '@/ui/i18n/t';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityShell } from '../groups/CommunityShell';
import { FormGateState } from './forms/FormGateState';
import { ThreadEditor } from './threads/ThreadEditor';

interface CommunityThreadEditorScreenProps {
  threadId: string;
}

export function CommunityThreadEditorScreen({ threadId }: CommunityThreadEditorScreenProps) {
  // The key gives each thread its own mount, so the editor doesn't carry text over from one thread
  // to another.
  return (
    <CommunityIdentity>
      <ThreadEditorGate key={threadId} threadId={threadId} />
    </CommunityIdentity>
  );
}

/** Shows the form to those who may edit. It stays while the page is covered: nothing typed gets lost. */
function ThreadEditorGate({ threadId }: CommunityThreadEditorScreenProps) {
  const t = useT();
  const resource = useCommunityResource(`${threadId}:editor`, (signal) =>
    getCommunityThread(threadId, signal),
  );
  // The editor hangs on this kept thread. If it hung on the resource's value directly, losing that
  // value during a reload would unmount the form.
  const thread = useKeptValue(threadId, resource);
  // The refusal has text only once a thread is there and canEdit is false. With no thread it stays
  // empty, so someone still waiting isn't told that the topic is read-only.
  return (
    <CommunityShell title={t('community.editTopic')}>
      {thread?.canEdit ? (
        <ThreadEditor thread={thread} />
      ) : (
        <FormGateState
          error={resource.error}
          refresh={resource.refresh}
          refusal={thread && t('community.readOnly')}
        />
      )}
    </CommunityShell>
  );
}
