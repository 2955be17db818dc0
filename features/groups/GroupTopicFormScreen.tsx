/*
 * Looks up whether the user may create or change a topic, and draws the form only on a positive
 * answer. The screen wraps an inner gate, which loads either the topic itself or the right to
 * create one. Both loaders return the same shape, a topic or null together with isAllowed, so a
 * single branch opens the form for either case. Until that branch is taken, the gate draws a plain
 * page with a loading state, an error or a notice.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/communityErrors';
import '@/ui/i18n/messages/communityDrafts';
import '@/ui/i18n/messages/communityKit';
import '@/ui/i18n/messages/topicRegions';
import '@/ui/i18n/messages/groupTopicLists';
import '@/ui/i18n/messages/topicDirectory';
import '@/ui/i18n/messages/topicForm';
import { getGroupTopic, listGroupTopics } from '@/im/requests/groups/topics';
import { areCommunityWritesAvailable } from '@/im/session/topics/communityOwner';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useGroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from './CommunityError';
import { CommunityIdentity } from './CommunityIdentity';
import { CommunityLoading } from './CommunityLoading';
import { CommunityNotice } from './CommunityNotice';
import { TopicForm } from './topics/form/TopicForm';
import { GroupTopicPage } from './topics/GroupTopicPage';

interface GroupTopicFormScreenProps {
  groupId: string;
  /** Without it, a new topic. */
  topicId?: string;
}

/** Where a topic of a group is created, changed and put an end to. */
export function GroupTopicFormScreen({ groupId, topicId = '' }: GroupTopicFormScreenProps) {
  return (
    <CommunityIdentity>
      <FormGate key={`${groupId}:${topicId || 'new'}`} groupId={groupId} topicId={topicId} />
    </CommunityIdentity>
  );
}

/** Shows the form to those who may use it. It stays while the page is covered: nothing typed gets lost. */
function FormGate({ groupId, topicId }: Required<GroupTopicFormScreenProps>) {
  const t = useT();
  const access = useGroupTopicAccess(groupId);
  // The access revision is part of the key, so a new revision asks under a new key. For group g1,
  // no topic and revision 3 it is "group-topic-form:g1:new:3".
  const resource = useCommunityResource(
    ['group-topic-form', groupId, topicId || 'new', access.revision].join(':'),
    async (signal) => {
      // Called on both sides of the await, because access can change while the request is under
      // way.
      access.requireCurrent();
      const gate = topicId
        ? await readTopic(groupId, topicId, signal)
        : await readRightToCreate(groupId, signal);
      access.requireCurrent();
      return gate;
    },
  );
  const gate = useKeptValue(topicId, resource);
  const { error, refresh } = resource;
  // Decided before the error is looked at: a failed reload leaves the form in place as long as the
  // gate still holds an allowed answer.
  if (gate?.isAllowed) {
    return <TopicForm access={access} topic={gate.topic} onReload={() => void refresh()} />;
  }
  return (
    <GroupTopicPage title={t(topicId ? 'groupTopics.edit' : 'groupTopics.create')}>
      <CommunityError error={error} retry={refresh} />
      {gate ? <CommunityNotice message={t('community.unavailable')} /> : null}
      {gate || error ? null : <CommunityLoading />}
    </GroupTopicPage>
  );
}

async function readTopic(groupId: string, topicId: string, signal: AbortSignal) {
  const topic = await getGroupTopic(groupId, topicId, signal);
  // A topic marked legacyDefault is refused even when canOperate is true.
  return { topic, isAllowed: topic.canOperate && !topic.legacyDefault };
}

async function readRightToCreate(groupId: string, signal: AbortSignal) {
  const { canCreate } = await listGroupTopics(groupId, signal);
  // With no topic to ask about, the right comes from the group's topic list, of which only
  // canCreate is used.
  return { topic: null, isAllowed: canCreate && areCommunityWritesAvailable() };
}
