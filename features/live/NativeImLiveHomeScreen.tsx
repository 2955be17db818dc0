/*
 * Shows the live rooms under the messaging header if the session's permissions allow it, and
 * otherwise a message that they are unavailable.
 */
import '@/ui/i18n/messages/liveDirectory';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImHomeHeader } from '../messaging-kit/ImHomeHeader';
import { ImScreenState } from '../messaging-kit/ImScreenState';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { NativeImHomeActions } from '../messaging-kit/NativeImHomeActions';
import { NativeImLiveInboxEntry } from '../messaging-kit/NativeImLiveInboxEntry';
import { LiveHome } from './home/LiveHome';

/** Messaging's third page: who is on air. */
export function NativeImLiveHomeScreen() {
  const t = useT();
  // Without a payload the comparison gives false, so nothing live shows before the permission is
  // known. The inbox entry stands outside the gate and has only this flag to hide it.
  const isEnabled = useNativeImSelector(({ payload }) => payload?.permissions.liveEnabled === true);
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImHomeHeader title={t('social.liveTitle')} right={<NativeImHomeActions />} />
      {isEnabled ? <NativeImLiveInboxEntry compact /> : null}
      <MessagingGate>
        {isEnabled ? <LiveHome /> : <ImScreenState compact message={t('social.liveUnavailable')} />}
      </MessagingGate>
    </Box>
  );
}
