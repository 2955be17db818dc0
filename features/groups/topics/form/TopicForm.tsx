/*
 * Lays out the page on which a topic is created or edited. The values, rights and running tasks
 * all come from useTopicForm, and the sections pass their changes back through its edit function.
 * Which sections appear depends on the user's permissions and on whether there is a topic yet.
 * Failed saves, unsettled creations and an invalid policy are told between the sections, next to
 * what they concern.
 */
import { useRef } from 'react';
import { type ScrollView, View } from 'react-native';
import { CHANNEL_MODERATOR_LIMIT } from '@/im/model/groups/channelPermissions';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useT } from '@/ui/i18n/t';
import { ChannelGovernancePanel } from '../../ChannelGovernancePanel';
import { ChannelPermissionPreview } from '../../ChannelPermissionPreview';
import { CommunityDiscard } from '../../CommunityDiscard';
import { CommunityError } from '../../CommunityError';
import { CommunityNotice } from '../../CommunityNotice';
import { GroupTopicPage } from '../GroupTopicPage';
import { ChannelAccessForm } from './ChannelAccessForm';
import { ChannelTemplateChoice } from './ChannelTemplateChoice';
import { SaveButton } from './SaveButton';
import { TopicProfileFields } from './TopicProfileFields';
import { useTopicForm } from './useTopicForm';

interface TopicFormProps {
  /**
   * Also names the group for the sections that need it, since a new topic has no group of its own
   * to ask.
   */
  access: GroupTopicAccess;
  /** Null for a new one. */
  topic: GroupTopic | null;
  /** Reads the topic again. */
  onReload: () => void;
}

/**
 * Without a topic the page creates one, and only then shows an error of the intent with its retry
 * and discard. The permission preview and the governance panel need the id of an existing topic,
 * so they are left out until there is one.
 */
export function TopicForm({ access, topic, onReload }: TopicFormProps) {
  const t = useT();
  const form = useTopicForm(access, topic);
  const { values, edit, permissions, intent, saving, titles, isFixed } = form;
  // The save button sits in the header, so an error further down could go unseen; once it is laid
  // out, the page scrolls to it.
  const scroll = useRef<ScrollView>(null);
  // Offered after a conflict on an existing topic. The form is reset before the topic is read
  // again.
  const reload = () => {
    form.reset();
    onReload();
  };
  // Each right opens its own parts, and a user may have only some of them: editAccess the template
  // and the policy, editProfile the profile fields. The governance panel appears with either
  // manageModerators or manageLifecycle.
  const { editProfile, editAccess, manageModerators, manageLifecycle } = permissions;
  return (
    <GroupTopicPage
      title={t(topic ? 'groupTopics.edit' : 'groupTopics.create')}
      scrollRef={scroll}
      right={form.mayEdit ? <SaveButton form={form} /> : null}
    >
      {form.guardDialog}
      {!topic && intent.error ? (
        <>
          <CommunityError error={intent.error} retry={intent.retryRecovery} />
          <CommunityDiscard intent={intent} task={saving} />
        </>
      ) : null}
      {editAccess ? (
        <ChannelTemplateChoice
          template={values.template}
          disabled={isFixed}
          onChange={(template, policy) => edit({ template, access: policy })}
        />
      ) : null}
      {form.mayEdit ? null : <CommunityNotice message={t('channelManagement.contentOnly')} />}
      {editProfile ? <TopicProfileFields groupId={access.groupId} form={form} /> : null}
      {manageModerators ? (
        <CommunityNotice
          message={t('groupTopicProfile.moderatorLimit', { count: CHANNEL_MODERATOR_LIMIT })}
        />
      ) : null}
      {editAccess ? (
        <ChannelAccessForm
          access={values.access}
          titles={titles.catalog?.titles ?? []}
          disabled={isFixed}
          loading={titles.loading}
          failed={titles.failed}
          reload={titles.reload}
          onChange={(policy) => edit({ access: policy })}
        />
      ) : null}
      {editAccess && !form.isPolicyValid ? (
        <CommunityNotice message={t('channelAccess.invalidPolicy')} />
      ) : null}
      {saving.error ? (
        // The button is at the top of a long form.
        <View
          style={{ gap: 16 }}
          onLayout={({ nativeEvent }) => scroll.current?.scrollTo({ y: nativeEvent.layout.y })}
        >
          <CommunityError error={saving.error} />
          {topic && saving.error === 'community.conflict' ? (
            <CommunityNotice message={t('groupTopics.revisionChanged')} retry={reload} />
          ) : null}
        </View>
      ) : null}
      {intent.pending ? (
        <>
          <CommunityNotice message={t('community.pendingIntent')} />
          <CommunityDiscard intent={intent} task={saving} />
        </>
      ) : null}
      {topic && (editAccess || manageModerators) ? (
        <ChannelPermissionPreview
          groupId={access.groupId}
          channelId={topic.topicId}
          authorizationRevision={topic.revision}
        />
      ) : null}
      {topic && (manageModerators || manageLifecycle) ? (
        <ChannelGovernancePanel
          groupId={access.groupId}
          channelId={topic.topicId}
          onChange={onReload}
        />
      ) : null}
    </GroupTopicPage>
  );
}
