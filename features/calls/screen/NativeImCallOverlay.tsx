import '@/ui/i18n/messages/callScreen';
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Layer } from '@/ui/toolkit/layers/Layer';
import type { NativeImActiveCall, NativeImCallOverlayProps } from '../call/callRuntime';
import { AudioOutputSheet } from './AudioOutputSheet';
import { CallControls } from './CallControls';
import { CallErrorLine, CallIdentity } from './CallIdentity';
import { CallVideos } from './CallVideos';
import { resolveCallScreen } from './callScreenState';
import { styles } from './callScreenStyles';
import { callStateText } from './callStateText';
import { useCallScreen } from './useCallScreen';

/** The running call, over all pages and sheets. */
export function NativeImCallOverlay(props: NativeImCallOverlayProps) {
  const { active } = props.call;
  return active ? <CallScreen key={active.session.callId} props={props} active={active} /> : null;
}

interface CallScreenProps {
  props: NativeImCallOverlayProps;
  active: NativeImActiveCall;
}

function CallScreen({ props, active }: CallScreenProps) {
  const { call, other, currentUserId } = props;
  const insets = useSafeAreaInsets();
  const brand = useBrandTokens();
  const controller = useCallScreen(props);
  const [controlsHeight, setControlsHeight] = useState(0);
  const screen = resolveCallScreen(call, currentUserId, controller.isAnswering);
  if (!screen) return null;
  const bottom = insets.bottom + 12;
  return (
    <>
      <Layer
        name="dialog"
        onDismiss={() => {
          if (!screen.isIncoming) controller.hangUp(true);
        }}
      >
        <View style={[styles.callRoot, { backgroundColor: brand.pageBg, paddingBottom: bottom }]}>
          {screen.showsVideo && call.room ? (
            <>
              <CallVideos
                room={call.room}
                otherUserId={active.otherUserId}
                other={other}
                hasOwnPicture={call.cameraEnabled}
                hasOtherPicture={call.remoteVideoAvailable}
                top={insets.top + 56}
                bottom={controlsHeight + bottom}
              />
              <VideoHeader active={active} name={other.name} error={call.error} top={insets.top} />
            </>
          ) : (
            <CallIdentity
              active={active}
              other={other}
              isCameraOff={screen.isVideoCall && call.remoteCameraOff}
              error={call.error}
            />
          )}
          <View
            style={{ flexShrink: 1 }}
            onLayout={({ nativeEvent }) => setControlsHeight(nativeEvent.layout.height)}
          >
            <CallControls
              props={props}
              screen={screen}
              onAccept={controller.accept}
              onHangup={() => controller.hangUp(screen.asksBeforeHangup)}
              onOpenOutputs={controller.openAudioOutputs}
            />
          </View>
        </View>
      </Layer>
      <AudioOutputSheet
        isOpen={controller.isChooserOpen}
        outputs={call.audioOutputs}
        selected={call.audioOutput}
        pending={controller.pendingOutput}
        onSelect={controller.selectAudioOutput}
        onClose={controller.closeAudioOutputs}
      />
    </>
  );
}

interface VideoHeaderProps {
  active: NativeImActiveCall;
  name: string;
  error: string | null;
  top: number;
}

/** Lies over the pictures, whatever their colours. */
function VideoHeader({ active, name, error, top }: VideoHeaderProps) {
  const t = useT();
  return (
    <View
      pointerEvents="none"
      style={[styles.callHeader, { paddingTop: top + 8, backgroundColor: '#00000080' }]}
    >
      <Text accessibilityRole="header" bold numberOfLines={1} style={{ color: '#ffffff' }}>
        {name}
      </Text>
      <Text size="xs" style={{ color: '#ffffffcc' }}>
        {t(callStateText(active.stage, active.mediaType))}
      </Text>
      <CallErrorLine error={error} />
    </View>
  );
}
