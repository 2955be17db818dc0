/*
 * Lets the user pick a group member and shows what that person may do in one channel. The outer
 * component ties the preview to the current revisions, the picker sets the user id, and the id
 * drives the request whose answer Rights puts into words. Nothing is requested until somebody is
 * picked.
 */
import '@/ui/i18n/messages/channelGovernance';
import { useState } from 'react';
import { type GroupTopicPermissions, getGroupTopicPermissions } from '@/im/requests/groups/topics';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import {
  type GroupTopicAccess,
  useGroupTopicAccess,
} from '@/im/session/topics/useGroupTopicAccess';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ChannelMemberPicker } from './ChannelMemberPicker';
import { CommunityError } from './CommunityError';
import { CommunityLoading } from './CommunityLoading';
import { CommunityNotice } from './CommunityNotice';

interface ChannelPermissionPreviewProps {
  groupId: string;
  channelId: string;
  /** Another one may mean other rights. */
  authorizationRevision: string | number;
}

/**
 * The order here is the order in which granted rights are listed, and each name must be both a
 * field of permissions and the end of a translation key.
 */
const PERMISSIONS = [
  'manageContent',
  'editProfile',
  'editAccess',
  'manageModerators',
  'manageLifecycle',
] as const;

/** Shows what somebody may do in a topic or a channel. */
export function ChannelPermissionPreview(props: ChannelPermissionPreviewProps) {
  const { groupId, channelId, authorizationRevision } = props;
  const access = useGroupTopicAccess(groupId);
  // A change in any part gives a new key, so React mounts a fresh Preview. The picked person and
  // the old answer go with the former one and can't be shown under new rights.
  const key = [groupId, channelId, authorizationRevision, access.revision].join(':');
  return <Preview key={key} access={access} channelId={channelId} />;
}

function Preview({ access, channelId }: { access: GroupTopicAccess; channelId: string }) {
  const t = useT();
  const { groupId, revision, requireCurrent } = access;
  // An empty string means nobody is picked; the picker sends null when a search starts over, which
  // becomes "" here.
  const [userId, setUserId] = useState('');
  const resource = useCommunityResource<GroupTopicPermissions | null>(
    ['channel-permission-preview', groupId, channelId, revision, userId].join(':'),
    async (signal) => {
      // Nobody picked is a normal state, so it gives null and not an error.
      if (!userId) return null;
      requireCurrent();
      const permissions = await getGroupTopicPermissions(groupId, channelId, userId, signal);
      // Checked a second time because access can change while the request is under way; should the
      // check throw, the answer is dropped and shown as an error.
      requireCurrent();
      return permissions;
    },
  );
  // The value is drawn only when nothing is loading and nothing failed, so the rights of the
  // person picked before never appear beside the new name.
  const { value, busy, error } = resource;
  return (
    <Box className="gap-[12px]">
      <CommunityNotice message={t('channelManagement.previewTitle')} />
      <ChannelMemberPicker
        groupId={groupId}
        scope={`preview:${channelId}:${revision}`}
        disabled={false}
        selectedId={userId}
        onSelect={(member) => setUserId(member?.userId ?? '')}
      />
      <CommunityError error={error} retry={resource.refresh} />
      {busy ? <CommunityLoading /> : null}
      {value && !busy && !error ? <Rights permissions={value} /> : null}
    </Box>
  );
}

function Rights({
  permissions: { canRead, canPost, permissions },
}: {
  permissions: GroupTopicPermissions;
}) {
  const t = useT();
  const word = (isAllowed: boolean) =>
    t(isAllowed ? 'channelManagement.allowed' : 'channelManagement.denied');
  // Keeps only the rights that are true. With manageContent and editAccess granted, two labels are
  // joined by a dot; with none, the join gives an empty string, which is falsy, and the
  // noManagement text takes its place.
  const granted = PERMISSIONS.filter((name) => permissions[name]).map((name) =>
    t(`channelManagement.permission.${name}`),
  );
  return (
    <>
      <CommunityNotice
        message={t('channelManagement.previewResult', {
          read: word(canRead),
          post: word(canPost),
        })}
      />
      <CommunityNotice message={granted.join(' · ') || t('channelManagement.noManagement')} />
    </>
  );
}
