/*
 * Holds the starting values of a new channel and the pure functions that compare and tidy form
 * values. The form uses them to tell whether it was edited and what to send.
 */
import type { ChannelPermissions } from '@/im/model/groups/channelPermissions';
import type { ChannelDraft } from '@/im/model/topics/communityDrafts';
import type { CommunityChannel } from '@/im/model/topics/communityRecords';
import type { CommunityChannelChange } from '@/im/requests/topics/communityChannels';

export const NEW_CHANNEL: ChannelDraft = {
  title: '',
  description: '',
  kind: 'text',
  visibility: 'members',
  posting: 'members',
};

/**
 * Kind is missing here, so picking another kind counts neither as an edit nor as a change to save.
 */
const EDITED = ['title', 'description', 'visibility', 'posting'] as const;

export function channelDraft(values: ChannelDraft): ChannelDraft {
  const { title, description, visibility, posting, kind } = values;
  return { title: title.trim(), description: description.trim(), visibility, posting, kind };
}

/** Whether leaving would cost the user anything. */
export function isChannelEdited(values: ChannelDraft, start: ChannelDraft): boolean {
  // Compares the raw text: " Talk " counts as edited against "Talk", though channelChanges trims
  // it and finds nothing to save.
  return EDITED.some((name) => values[name] !== start[name]);
}

/** What has to be saved of it: what differs from how the form began, as far as the user may edit it. */
export function channelChanges(
  channel: CommunityChannel,
  values: ChannelDraft,
  { editProfile, editAccess }: ChannelPermissions,
): Omit<CommunityChannelChange, 'revision'> {
  const next = channelDraft(values);
  const mayEdit = {
    title: editProfile,
    description: editProfile,
    visibility: editAccess && !channel.legacyDefault,
    posting: editAccess && !channel.legacyDefault,
  };
  // A field needs both the right and a difference, so the result may be an empty object.
  const changed = EDITED.filter((name) => mayEdit[name] && next[name] !== channel[name]);
  return Object.fromEntries(changed.map((name) => [name, next[name]]));
}
