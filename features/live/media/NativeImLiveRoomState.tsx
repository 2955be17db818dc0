/*
 * Fills the screen with a header and one message while a room is loading, failed to load or is
 * unavailable, and offers the action that fits.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/liveDirectory';
import '@/ui/i18n/messages/liveRoom';
import { ImDetailHeader } from '@/features/messaging-kit/ImDetailHeader';
import { ImScreenState } from '@/features/messaging-kit/ImScreenState';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { Box } from '@/ui/toolkit/Box';

interface NativeImLiveRoomStateProps {
  loading: boolean;
  unavailable: boolean;
  onRetry: () => void;
}

/** In place of a room that can't be shown. */
export function NativeImLiveRoomState(props: NativeImLiveRoomStateProps) {
  const { loading, unavailable, onRetry } = props;
  const t = useT();
  // Neither flag set means that loading failed. An unavailable room overrides both texts below:
  // even with loading true it shows no progress, and its button goes back instead of retrying.
  const waiting = loading ? 'social.liveRoomLoading' : 'social.liveRoomLoadFailed';
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={t('social.liveTitle')} />
      <ImScreenState
        loading={loading && !unavailable}
        message={t(unavailable ? 'social.liveRoomUnavailable' : waiting)}
        actionLabel={t(unavailable ? 'common.back' : 'social.retry')}
        onRetry={unavailable ? goBackOrHome : onRetry}
      />
    </Box>
  );
}
