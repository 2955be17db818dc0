/*
 * Edits title and tags against a known revision, so that nobody's change is overwritten unseen.
 * Saving sends expectedRevision; after a conflict, review reads the latest thread into newer, and
 * the user may then keep their own text on top of it. Reading the newer version never touches the
 * fields. Saving and reviewing share one task, and with it the busy state and the error.
 */
import '@/ui/i18n/messages/communityErrors';
import { router } from 'expo-router';
import { useState } from 'react';
import type { CommunityThread } from '@/im/model/topics/communityRecords';
import { getCommunityThread, updateCommunityThread } from '@/im/requests/topics/communityThreads';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { useCommunityDraftGuard } from '../../groups/useCommunityDraftGuard';
import { RevisionConflict } from '../forms/RevisionConflict';
import { ThreadFields } from './ThreadFields';
import { areThreadTagsValid, joinThreadTags, splitThreadTags } from './threadTags';

export function ThreadEditor({ thread }: { thread: CommunityThread }) {
  const t = useT();
  const { threadId } = thread;
  // Taken once, on the first render: a thread prop that changes later neither resets the fields
  // nor moves what isDirty compares with.
  const [start] = useState({ title: thread.title, tags: joinThreadTags(thread.tags) });
  const [values, setValues] = useState(start);
  // Moves on only when the user keeps their text after seeing the newer one. Opened at revision 3
  // while somebody saved 4, the form sends 3 and gets a conflict; after keeping, it sends 4.
  // Merely reviewing leaves it at 3.
  const [expectedRevision, setExpectedRevision] = useState(thread.revision);
  const [newer, setNewer] = useState<CommunityThread | null>(null);
  const task = useCommunityTask(`${threadId}:update`);
  // Compares the raw text, so 'a,b' differs from 'a, b' although both split into the same tags.
  const isDirty = values.title !== start.title || values.tags !== start.tags;
  const guard = useCommunityDraftGuard(isDirty);

  const title = values.title.trim();
  const tags = splitThreadTags(values.tags);
  // Turns saving off while this error stands; the text stays in the fields.
  const isRefused = task.error === 'community.unavailable';
  const save = async () => {
    const change = { expectedRevision, title, tags };
    const saved = await task.run((signal) => updateCommunityThread(threadId, change, signal));
    if (!saved) return;
    // The values still differ from start, so the guard is lifted before going back.
    guard.allowLeave();
    router.back();
  };
  const review = async () => {
    const latest = await task.run((signal) => getCommunityThread(threadId, signal));
    if (latest) setNewer(latest);
  };
  return (
    <>
      {guard.dialog}
      <ThreadFields
        {...values}
        editable={!task.busy}
        onChange={(changes) => setValues((held) => ({ ...held, ...changes }))}
      />
      <CommunityError error={task.error} />
      <RevisionConflict
        hasConflict={task.error === 'community.conflict'}
        newer={
          newer && [
            newer.title,
            joinThreadTags(newer.tags),
            t('community.revisionChanged', { revision: newer.revision }),
          ]
        }
        onReview={() => void review()}
        onKeep={
          newer?.canEdit
            ? () => {
                // Nothing is sent yet: the user's text stays in the fields, and the next press on
                // save carries the new revision.
                setExpectedRevision(newer.revision);
                // Takes the notice and the keep button away again.
                setNewer(null);
              }
            : undefined
        }
      />
      {newer && !newer.canEdit ? <CommunityNotice message={t('community.readOnly')} /> : null}
      <AppButton
        text={t('community.save')}
        loading={task.busy}
        disabled={!title || !areThreadTagsValid(tags) || isRefused}
        onPress={() => void save()}
      />
    </>
  );
}
