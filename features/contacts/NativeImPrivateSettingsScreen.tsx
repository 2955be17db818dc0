/*
 * Puts a compact header over the settings of one private chat and keeps those settings behind
 * `MessagingGate`. `userId` doubles as the React key, so a change of person remounts the settings
 * and drops the state they held for the previous one.
 */
import '@/ui/i18n/messages/messagingChat';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { PrivateSettings } from './settings/PrivateSettings';

interface NativeImPrivateSettingsScreenProps {
  userId: string;
}

/** The page of a private chat's settings. */
export function NativeImPrivateSettingsScreen({ userId }: NativeImPrivateSettingsScreenProps) {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.chatSettingsTitle')} />
      <MessagingGate>
        <PrivateSettings key={userId} userId={userId} />
      </MessagingGate>
    </Box>
  );
}
