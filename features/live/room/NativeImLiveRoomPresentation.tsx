import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { AboveKeyboard } from '@/ui/toolkit/AboveKeyboard';
import { AudioRoom } from './AudioRoom';
import type { LiveRoomPresentation } from './liveRoomPresentation';
import { VideoRoom } from './VideoRoom';

/** Draws a live room from what it is given; the sample rooms of developers come the same way. */
export function NativeImLiveRoomPresentation(props: LiveRoomPresentation) {
  const { room, status, previewFlow } = props;
  const { top, bottom } = useSafeAreaInsets();
  const { pageBg } = useBrandTokens();
  const Room = props.videoPresentation ? VideoRoom : AudioRoom;
  // A viewer who is out of a room on air can go back in.
  const isOut = !room.canHost && status === 'waiting' && room.broadcastStatus === 'live';
  return (
    <AboveKeyboard bottomInset={bottom} style={{ backgroundColor: pageBg }}>
      <Room
        props={props}
        topInset={top}
        onJoin={isOut && !previewFlow ? props.onJoinAudience : undefined}
      />
      {props.confirmationDialog}
    </AboveKeyboard>
  );
}
