/*
 * Shows the social feed below its title; the header stands outside the gate, so it is drawn
 * whatever the gate makes of the feed.
 */
import '@/ui/i18n/messages/favoriteFolders';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { SocialFeed } from './feed/SocialFeed';

export function NativeImSocialFeedScreen() {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t('social.feed')} titleAlignment="left" />
      <MessagingGate>
        <SocialFeed />
      </MessagingGate>
    </Box>
  );
}
