/*
 * Draws the form that creates a channel or edits one, with the panels that belong to a channel
 * that stands. State, rights and requests come from useChannelForm; the components here read its
 * controller and call edit, save, review and keepEdits on it. What appears depends on the rights:
 * name and description need one, the audiences another, and the save button needs either of them.
 * Below the fields come errors, a pending draft and a revision conflict, then the permission
 * preview and the governance panel.
 */
import '@/ui/i18n/messages/communityDrafts';
import type { CommunityChannel } from '@/im/model/topics/communityRecords';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ChannelGovernancePanel } from '../../groups/ChannelGovernancePanel';
import { ChannelPermissionPreview } from '../../groups/ChannelPermissionPreview';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityField } from '../../groups/CommunityField';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { PendingDraft, UnreadableDraft } from '../forms/DraftRecovery';
import { RevisionConflict } from '../forms/RevisionConflict';
import { ChannelAccessFields } from './ChannelAccessFields';
import { ChannelKindField } from './ChannelKindField';
import { type ChannelFormController, useChannelForm } from './useChannelForm';

interface ChannelFormProps {
  communityId: string;
  /** Null for a new one. */
  channel: CommunityChannel | null;
  /** Of the community; only a channel that stands has a place in it. */
  groupId?: string;
  /** After a change that was made beside the form. */
  onChange?: () => void;
}

const MAX_NAME = 80;
const MAX_DESCRIPTION = 500;

export function ChannelForm({ communityId, channel, groupId, onChange }: ChannelFormProps) {
  const t = useT();
  const form = useChannelForm(communityId, channel);
  const { values, edit, permissions, intent, task, isFixed, mayEditProfile, mayEditAccess } = form;
  // Only creating depends on the draft store: an existing channel can be edited without it. The
  // return stands after the hooks, as React needs the same hooks in each render.
  if (!channel && !intent.available) {
    return <CommunityNotice message={t('community.unavailable')} />;
  }
  const isSavable = mayEditProfile || mayEditAccess;
  // These rights come from the form's state and not from the channel prop, so the panels follow
  // when keepEdits takes over the rights of a newer version.
  const { editAccess, manageModerators, manageLifecycle } = permissions;
  // Null hides both panels: for a new channel, for a legacy default one, and where no groupId was
  // passed. Otherwise the pair is spread into them as their props.
  const place =
    channel && !channel.legacyDefault && groupId ? { groupId, channelId: channel.channelId } : null;
  return (
    <>
      {form.guardDialog}
      <UnreadableDraft intent={intent} task={task} />
      {isSavable ? null : <CommunityNotice message={t('channelManagement.contentOnly')} />}
      {mayEditProfile ? (
        <>
          <CommunityField
            label={t('community.name')}
            value={values.title}
            maxLength={MAX_NAME}
            editable={!isFixed}
            onChangeText={(title) => edit({ title })}
          />
          <CommunityField
            label={t('community.description')}
            value={values.description}
            maxLength={MAX_DESCRIPTION}
            multiline
            editable={!isFixed}
            onChangeText={(description) => edit({ description })}
          />
        </>
      ) : null}
      {channel ? null : <ChannelKindField form={form} />}
      {mayEditAccess ? <ChannelAccessFields form={form} channel={channel} /> : null}
      {!mayEditAccess && channel?.legacyDefault ? (
        <CommunityNotice message={t('community.legacyChannelHint')} />
      ) : null}
      <CommunityError error={form.capabilities.error} retry={form.capabilities.refresh} />
      <CommunityError error={task.error} />
      <PendingDraft intent={intent} task={task} />
      <ChannelConflict form={form} isEditing={channel !== null} />
      {isSavable ? (
        <AppButton
          text={t(intent.pending ? 'community.retryOriginal' : 'community.save')}
          loading={task.busy}
          disabled={!form.canSave}
          onPress={() => void form.save()}
        />
      ) : null}
      {place && (editAccess || manageModerators) ? (
        <ChannelPermissionPreview {...place} authorizationRevision={form.revision} />
      ) : null}
      {place && (manageModerators || manageLifecycle) ? (
        <ChannelGovernancePanel {...place} onChange={onChange} />
      ) : null}
    </>
  );
}

/**
 * Offers a way on after a save failed with community.conflict, which can matter only while
 * editing. Until review has fetched the latest version, newer is null and is passed on as such;
 * afterwards its revision, texts and audiences are listed for comparison.
 */
function ChannelConflict({ form, isEditing }: { form: ChannelFormController; isEditing: boolean }) {
  const t = useT();
  const { newer, task } = form;
  return (
    <RevisionConflict
      hasConflict={isEditing && task.error === 'community.conflict'}
      newer={
        newer && [
          t('community.revisionChanged', { revision: newer.revision }),
          newer.title,
          newer.description,
          `${t('community.whoReads')}: ${t(`community.audience.${newer.visibility}`)}`,
          `${t('community.whoPosts')}: ${t(`community.audience.${newer.posting}`)}`,
        ]
      }
      onReview={() => void form.review()}
      onKeep={form.keepEdits}
    />
  );
}
