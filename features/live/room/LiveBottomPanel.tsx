/*
 * Draws the strip at the bottom of a room, with the controls above the comment field, for both
 * presentations. The comment text and the collapsed flag belong to the caller: the panel shows
 * them and reports changes through the handlers in props.
 */
import { View } from 'react-native';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { NativeImLiveComposer } from '../audience/NativeImLiveComposer';
import { styles } from '../stage/stageStyles';
import type { LiveRoomPresentation } from './liveRoomPresentation';

interface LiveBottomPanelProps {
  props: LiveRoomPresentation;
  presentation: 'audio' | 'video';
}

/** The room's controls, and the field for comments. */
export function LiveBottomPanel({ props, presentation }: LiveBottomPanelProps) {
  const { pageBg, cancelSurface, sheetBorder } = useBrandTokens();
  const { controlsCollapsed } = props;
  // Video adds the activity accessory and uses the page colour at 0.96 opacity; audio uses
  // cancelSurface. In both, comments can be written only while the status is 'live' and the room
  // isn't closing.
  const isVideo = presentation === 'video';
  return (
    <View
      style={[
        isVideo ? styles.videoBottomPanel : styles.bottomPanel,
        {
          borderTopColor: sheetBorder,
          backgroundColor: isVideo ? rgbaFromHex(pageBg, 0.96) : cancelSurface,
        },
      ]}
    >
      {isVideo ? props.activityAccessory : null}
      {props.roomControls}
      <NativeImLiveComposer
        inputRef={props.commentInputRef}
        sending={props.commentSending}
        value={props.commentText}
        onChangeText={props.onCommentChange}
        onSend={props.onSendComment}
        controlsCollapsed={controlsCollapsed}
        onToggleControls={() => props.onControlsCollapsedChange(!controlsCollapsed)}
        presentation={presentation}
        disabled={props.status !== 'live' || props.roomAction === 'closing'}
      />
    </View>
  );
}
