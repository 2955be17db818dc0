/*
 * Holds the state of a channel form and decides what may be edited, saved and sent. For an
 * existing channel, write sends the changed fields with the revision they build on; for a new one
 * it goes through the draft intent, which supplies a request id. After a conflict, review fetches
 * the latest version and keepEdits adopts its revision and rights, so that the next save builds on
 * it.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import {
  allChannelPermissions,
  deniedChannelPermissions,
} from '@/im/model/groups/channelPermissions';
import { type ChannelDraft, isChannelDraft } from '@/im/model/topics/communityDrafts';
import type { CommunityChannel } from '@/im/model/topics/communityRecords';
import { getCommunityCapabilities } from '@/im/requests/topics/communities';
import {
  createCommunityChannel,
  getCommunityChannel,
  updateCommunityChannel,
} from '@/im/requests/topics/communityChannels';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useCommunityDraft } from '../../groups/useCommunityDraft';
import { useCommunityDraftGuard } from '../../groups/useCommunityDraftGuard';
import { channelChanges, channelDraft, isChannelEdited, NEW_CHANNEL } from './channelValues';

export type ChannelFormController = ReturnType<typeof useChannelForm>;

/** The form of one channel, or of a new one where there is none. A new one is kept until it surely stands. */
export function useChannelForm(communityId: string, channel: CommunityChannel | null) {
  const start: ChannelDraft = channel ?? NEW_CHANNEL;
  const [values, setValues] = useState(start);
  // State of its own, because keepEdits moves it on while the values stay as the user typed them.
  const [revision, setRevision] = useState(channel?.revision ?? '');
  // An existing channel that names no permissions grants none, while a new one starts with all of
  // them.
  const [permissions, setPermissions] = useState(
    channel ? (channel.permissions ?? deniedChannelPermissions) : allChannelPermissions,
  );
  const [newer, setNewer] = useState<CommunityChannel | null>(null);

  // Changes of a channel go out at once: nothing is ever kept of them.
  const intent = useCommunityDraft(
    channel ? `channel-edit:${channel.channelId}` : `channel:${communityId}`,
    isChannelDraft,
    setValues,
  );
  const task = useCommunityTask(`${communityId}:channel-form`);
  const capabilities = useCommunityResource(
    'channel-kinds',
    getCommunityCapabilities,
    channel === null,
  );
  const kinds = useKeptValue('channel-kinds', capabilities)?.channelKinds ?? [];
  const isDirty = isChannelEdited(values, start);
  const guard = useCommunityDraftGuard(isDirty, intent.pending, intent.mayLeave);

  const mayEditProfile = permissions.editProfile;
  const mayEditAccess = permissions.editAccess && !channel?.legacyDefault;
  // Compared with the channel as it was passed in, also after keepEdits. Fields the user left
  // alone are therefore not sent, and somebody else's newer values for them are not overwritten.
  const changes = channel && channelChanges(channel, values, permissions);
  const hasChanges = !changes || Object.keys(changes).length > 0;
  const isOpen = !channel || channel.status === 'active' || channel.status === 'archived';
  const isReady = channel !== null || intent.ready;
  // What was sent already is sent again as it was: the service decides.
  const isKindOffered = channel !== null || intent.pending || kinds.includes(values.kind);

  const write = (signal: AbortSignal): Promise<CommunityChannel> => {
    if (channel) {
      return updateCommunityChannel(channel.channelId, { revision, ...changes }, signal);
    }
    // A restored draft takes precedence over the form's values, so a repeated attempt carries the
    // same content as the earlier one.
    const draft = intent.restored ?? channelDraft(values);
    return intent.execute(draft, (requestId) =>
      createCommunityChannel(communityId, { ...draft, requestId }, signal),
    );
  };
  return {
    values,
    // Merges into the latest held values, so two edits in a row don't undo each other.
    edit: (next: Partial<ChannelDraft>) => setValues((held) => ({ ...held, ...next })),
    revision,
    permissions,
    mayEditProfile,
    mayEditAccess,
    canSave: isOpen && hasChanges && isReady && values.title.trim() !== '' && isKindOffered,
    isFixed: !isOpen || task.busy || intent.pending || !isReady,
    intent,
    task,
    capabilities,
    kinds,
    guardDialog: guard.dialog,
    newer,
    save: async (): Promise<void> => {
      const saved = await task.run(write);
      // No result means that the task didn't succeed: the form stays open with its values.
      if (!saved) return;
      // Must come before the navigation: the values still differ from the start, and the guard
      // would take this for leaving with unsaved edits.
      guard.allowLeave();
      const params = { channelId: saved.channelId };
      // Its page may lie below.
      router.dismissTo({ pathname: '/im/communities/channels/[channelId]', params });
    },
    /** Reads what somebody else made of it. */
    review: async (): Promise<void> => {
      if (!channel) return;
      const latest = await task.run((signal) => getCommunityChannel(channel.channelId, signal));
      if (latest) setNewer(latest);
    },
    /** The user's edits go on from the newer version. */
    keepEdits: () => {
      // Does nothing until review has brought a newer version. Clearing it at the end closes the
      // comparison.
      if (!newer) return;
      setRevision(newer.revision);
      setPermissions(newer.permissions ?? deniedChannelPermissions);
      setNewer(null);
    },
  };
}
