/*
 * Opens a group's settings for a user with a messaging identity, and otherwise shows the state of
 * that identity under a plain header.
 */
import '@/ui/i18n/messages/messagingChat';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { NativeImIdentityState } from '../messaging-kit/NativeImIdentityState';
import { GroupDetailsContent } from './settings/GroupDetailsContent';

interface NativeImGroupDetailsScreenProps {
  groupId: string;
}

/** The page of a group's settings. Another user or group begins anew. */
export function NativeImGroupDetailsScreen({ groupId }: NativeImGroupDetailsScreenProps) {
  const t = useT();
  const account = useNativeImAccountKey();
  const hasIdentity = useNativeImSelector(({ payload }) => payload !== null);
  // The account is part of the key, so state kept for one user is dropped when another signs in,
  // even if the group stays the same. GroupDetailsContent takes the place of the whole page here,
  // header included.
  if (hasIdentity) return <GroupDetailsContent key={`${account}:${groupId}`} groupId={groupId} />;
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.chatSettingsTitle')} />
      <NativeImIdentityState />
    </Box>
  );
}
