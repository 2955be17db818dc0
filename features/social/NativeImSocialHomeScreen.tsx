/*
 * Shows the social hub below its title. Only the page is wrapped in the gate, so the header stays
 * in place even where the gate holds the page back.
 */
import '@/ui/i18n/messages/socialHub';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { SocialHubPage } from './hub/SocialHubPage';

/** Where everything social begins. */
export function NativeImSocialHomeScreen() {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t('social.title')} titleAlignment="left" />
      <MessagingGate>
        <SocialHubPage />
      </MessagingGate>
    </Box>
  );
}
