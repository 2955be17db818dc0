/*
 * Shows the notices about live rooms behind the messaging gate, with a plain header of its own for
 * whoever has no session.
 */
import '@/ui/i18n/messages/messagingHome';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { LiveInboxPage } from './inbox/LiveInboxPage';

/** What the user was told of live rooms. */
export function NativeImLiveInboxScreen() {
  const t = useT();
  // Without a payload this screen draws the title itself, so it shows whatever the gate puts
  // below.
  const isSignedIn = useNativeImSelector(({ payload }) => payload !== null);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      {/* Its button belongs to the notices. */}
      {isSignedIn ? null : <ImDetailHeader title={t('social.liveInboxTitle')} compact />}
      <MessagingGate>
        <LiveInboxPage />
      </MessagingGate>
    </Box>
  );
}
