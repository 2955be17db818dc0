/*
 * Runs the form in which a topic is created or changed: it works out what may be edited and saved,
 * sends it, and leaves the screen. An existing topic is sent as its changed fields with the
 * revision they are based on, while a new one goes as a whole draft through the kept intent.
 * Saving and uploading a picture are separate tasks, and either one locks the form while it runs.
 * After a save, what is known of the topic is invalidated first, then the guard is lifted, and
 * only then does the screen change.
 */
import { router } from 'expo-router';
import {
  allChannelPermissions,
  channelPolicyReferencesCatalog,
  deniedChannelPermissions,
  isChannelAccessPolicy,
} from '@/im/model/groups/channelPermissions';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { uploadImGroupTopicIcon } from '@/im/requests/groups/icons';
import { createGroupTopic, updateGroupTopic } from '@/im/requests/groups/topicChanges';
import {
  groupTopicAuthorityChanged,
  invalidateGroupTopicAccess,
} from '@/im/session/topics/topicAccess';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import type { PreparedAvatar } from '../../../messaging-kit/prepareImProfileAvatar';
import { useGroupTitles } from '../../titles/useGroupTitles';
import { useCommunityDraft } from '../../useCommunityDraft';
import { useCommunityDraftGuard } from '../../useCommunityDraftGuard';
import { isTopicDraft, newTopic, topicDraft } from './topicDraft';
import { type TopicValues, topicChanges, topicValues } from './topicValues';
import { useTopicValues } from './useTopicValues';

const nothing = () => undefined;

export type TopicFormController = ReturnType<typeof useTopicForm>;

/** The form of one topic, or of a new one where there is none. A new one is kept until it surely stands. */
export function useTopicForm(access: GroupTopicAccess, latest: GroupTopic | null) {
  const { groupId } = access;
  const { topic, values, setValues, edit, dirty, giveUpEdits } = useTopicValues(latest);
  const target = `${groupId}:${topic?.topicId ?? 'new'}`;
  // A topic that came without permissions falls back to the denied set, not to the full one. The
  // full set is for a topic that doesn't exist yet.
  const permissions = topic
    ? (topic.permissions ?? deniedChannelPermissions)
    : allChannelPermissions;
  const { editProfile, editAccess, manageModerators } = permissions;
  const mayEdit = editProfile || editAccess || manageModerators;

  // Changes of a topic go out at once: nothing is ever kept of them.
  const intent = useCommunityDraft(
    topic ? `group-topic-edit:${topic.topicId}` : `group-topic:${groupId}`,
    isTopicDraft,
    (draft) => setValues(topicValues(draft)),
  );

  const saving = useCommunityTask(`group-topic-save:${target}`);
  const upload = useCommunityTask(`group-topic-avatar:${target}`);
  const titles = useGroupTitles(groupId, editAccess, nothing);
  const guard = useCommunityDraftGuard(dirty, intent.pending, intent.mayLeave);

  const { template, access: policy } = values;
  // Null for a new topic, which therefore counts as having changes. An existing topic where only
  // outer spaces were typed gives an empty object and can't be saved.
  const changes = topic && topicChanges(topic, values, permissions);
  const hasChanges = !changes || Object.keys(changes).length > 0;
  // The form's template and policy are laid over the topic to see whether its authority would
  // change. Where it wouldn't, an old policy isn't checked, so a topic can still be renamed after
  // a title it refers to has gone.
  const needsPolicy =
    editAccess &&
    (!topic || groupTopicAuthorityChanged(topic, { ...topic, template, access: policy }));
  const isPolicyValid = isPolicyOf(policy, titles);
  // A new topic counts as open. An existing one in a status other than these two locks the form.
  const isOpen = !topic || topic.status === 'active' || topic.status === 'archived';
  const isReady = topic !== null || intent.ready;
  const locked = !isOpen || !mayEdit || !isReady || saving.busy || upload.busy;
  // What was sent already is sent again as it was, though its titles may be gone: the service decides.
  const isAllowed = intent.pending || !needsPolicy || isPolicyValid;
  const canSave = !locked && hasChanges && values.name.trim() !== '' && isAllowed;

  // Changes carry the revision of the version the user started from, which may be older than the
  // latest one read. A new topic prefers the restored draft to the form's values, and gets its
  // request id from the intent.
  const write = (signal: AbortSignal): Promise<GroupTopic> => {
    if (topic && changes) {
      const { topicId, revision } = topic;
      return updateGroupTopic(groupId, topicId, { revision, ...changes }, signal);
    }
    const draft = intent.restored ?? topicDraft(values);
    return intent.execute(draft, (requestId) =>
      createGroupTopic(groupId, newTopic(draft, requestId), signal),
    );
  };
  return {
    topic,
    values,
    edit,
    permissions,
    mayEdit,
    intent,
    saving,
    upload,
    titles,
    isPolicyValid,
    locked,
    /** While an earlier creation has no outcome, the form shows what that one sends. */
    isFixed: locked || intent.pending,
    canSave,
    guardDialog: guard.dialog,
    // Checks again by itself, so a call that comes while the form is locked does nothing. If the
    // task gives no topic, the form stays open as it is, with the guard in place.
    save: async (): Promise<void> => {
      if (!canSave) return;
      const saved = await saving.run(write);
      if (!saved) return;
      // A change of name or description only touches metadata. A new topic or a changed authority
      // invalidates the access of the whole group.
      if (topic && !groupTopicAuthorityChanged(topic, saved)) access.invalidateMetadata();
      else invalidateGroupTopicAccess(groupId);
      // The saved values may still count as edits here, so the guard has to let go before the
      // router moves.
      guard.allowLeave();
      const params = { groupId, topicId: saved.topicId };
      router.dismissTo({ pathname: '/im/groups/[groupId]', params });
    },
    /** Before the topic is read again. */
    reset: () => {
      saving.setError(null);
      giveUpEdits();
    },
    savePicture: async ({ uri, mimeType }: PreparedAvatar): Promise<void> => {
      // A new topic has no id yet, so the picture is uploaded with an undefined one.
      const answer = await upload.run(() =>
        uploadImGroupTopicIcon(groupId, topic?.topicId, uri, mimeType),
      );
      const portraitUri = answer?.portraitUri;
      if (typeof portraitUri !== 'string') return;
      // The address joins the values held when the upload ends, not those captured when it began,
      // and the rest of the profile is kept.
      setValues((held) => ({ ...held, profile: { ...held.profile, portraitUri } }));
    },
  };
}

/** Titles count only while the group is known to have them. */
function isPolicyOf(
  policy: TopicValues['access'],
  { catalog, failed }: Pick<ReturnType<typeof useGroupTitles>, 'catalog' | 'failed'>,
): boolean {
  if (!isChannelAccessPolicy(policy)) return false;
  // Policies that use no titles are settled here, so a catalog that failed to load can't block
  // them.
  if (policy.read.mode !== 'titles' && policy.post.mode !== 'titles') return true;
  const titleIds = catalog?.titles.map(({ titleId }) => titleId) ?? [];
  // After a failure even titles that are still held don't count.
  return !failed && channelPolicyReferencesCatalog(policy, titleIds);
}
