/*
 * Lets the user write a thread and send it so that an unfinished attempt can be repeated. Typed
 * text lives in values, while useCommunityDraft keeps the draft that was sent and supplies the
 * request id. While a draft is pending, the fields are locked and the button offers a retry. Once
 * the thread exists, the leave guard is lifted and the thread's page takes the form's place.
 */
import '@/ui/i18n/messages/communityDrafts';
import { router } from 'expo-router';
import { useState } from 'react';
import { isThreadDraft, type ThreadDraft } from '@/im/model/topics/communityDrafts';
import { createCommunityThread } from '@/im/requests/topics/communityThreads';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityField } from '../../groups/CommunityField';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { useCommunityDraft } from '../../groups/useCommunityDraft';
import { useCommunityDraftGuard } from '../../groups/useCommunityDraftGuard';
import { PendingDraft, UnreadableDraft } from '../forms/DraftRecovery';
import { ThreadFields } from './ThreadFields';
import { areThreadTagsValid, joinThreadTags, splitThreadTags } from './threadTags';

/**
 * Tags are held as the one string that was typed and only split for checking and sending, so
 * commas and spaces survive while typing.
 */
const EMPTY = { title: '', tags: '', body: '' };
const MAX_BODY = 4000;

export function ThreadCreateForm({ channelId }: { channelId: string }) {
  const t = useT();
  const [values, setValues] = useState(EMPTY);
  // recoveryRoute knows the same 'thread:' scope and leads from it back to creating a thread in
  // this channel. The callback refills the fields from a draft, turning the tags ['a', 'b'] into
  // 'a, b'.
  const intent = useCommunityDraft(
    `thread:${channelId}`,
    isThreadDraft,
    ({ title, body, tags }: ThreadDraft) => setValues({ title, body, tags: joinThreadTags(tags) }),
  );
  const task = useCommunityTask(`${channelId}:thread-form`);
  // Looks at the untrimmed text: a single space already counts as something to lose, though it
  // isn't enough to enable the button.
  const isDirty = Object.values(values).some(Boolean);
  const guard = useCommunityDraftGuard(isDirty, intent.pending, intent.mayLeave);
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!intent.available) return <CommunityNotice message={t('community.unavailable')} />;

  const title = values.title.trim();
  const body = values.body.trim();
  const tags = splitThreadTags(values.tags);
  // Locked while a request runs, while a sent draft is pending and until the intent is ready, so
  // the text can't drift from what is being sent.
  const isEditable = !task.busy && !intent.pending && intent.ready;
  const create = async () => {
    // A restored draft goes before the fields, so that a retry repeats what was sent and not a
    // newly trimmed and split reading of it.
    const draft = intent.restored ?? { title, body, tags };
    const thread = await task.run((signal) =>
      intent.execute(draft, (requestId) =>
        createCommunityThread(channelId, { ...draft, requestId }, signal),
      ),
    );
    // Without a thread the form stays as it is, and task.error is shown above the button.
    if (!thread) return;
    // The fields are still filled here, so isDirty is still true; the guard has to be told before
    // the navigation starts.
    guard.allowLeave();
    const { threadId } = thread;
    router.replace({ pathname: '/im/communities/threads/[threadId]', params: { threadId } });
  };
  return (
    <>
      {guard.dialog}
      <UnreadableDraft intent={intent} task={task} />
      <ThreadFields
        title={values.title}
        tags={values.tags}
        editable={isEditable}
        onChange={(changes) => setValues((held) => ({ ...held, ...changes }))}
      >
        <CommunityField
          label={t('community.topicBody')}
          value={values.body}
          maxLength={MAX_BODY}
          multiline
          editable={isEditable}
          onChangeText={(text) => setValues((held) => ({ ...held, body: text }))}
        />
      </ThreadFields>
      <CommunityError error={task.error} />
      <PendingDraft intent={intent} task={task} />
      <AppButton
        text={t(intent.pending ? 'community.retryOriginal' : 'community.createTopic')}
        loading={task.busy}
        disabled={!intent.ready || !title || !body || !areThreadTagsValid(tags)}
        onPress={() => void create()}
      />
    </>
  );
}
