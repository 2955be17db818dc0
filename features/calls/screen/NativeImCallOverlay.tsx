/*
 * Draws the running call in a dialog layer and gives the user its controls. The call's state comes
 * in by props; resolveCallScreen derives from it what to show, while useCallScreen keeps the
 * screen's own state and wraps the callbacks. Connected video with a room gives pictures under a
 * header, and everything else gives the identity view. The header and the controls are measured,
 * and their heights tell the pictures how much to keep clear at the top and the bottom.
 */
import '@/ui/i18n/messages/callScreen';
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { DoubleTapShield } from '@/ui/modal/DoubleTapShield';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Layer } from '@/ui/toolkit/layers/Layer';
import type { NativeImActiveCall, NativeImCallOverlayProps } from '../call/callState';
import { AudioOutputSheet } from './AudioOutputSheet';
import { CallControls } from './CallControls';
import { CallIdentity } from './CallIdentity';
import { CallVideos } from './CallVideos';
import { resolveCallScreen } from './callScreenState';
import { styles } from './callScreenStyles';
import { callStateText } from './callStateText';
import { useCallScreen } from './useCallScreen';

/** The running call, over all pages and sheets. */
export function NativeImCallOverlay(props: NativeImCallOverlayProps) {
  const { active } = props.call;
  // The key remounts the screen for another call, so that an open chooser, a pending output or
  // measured heights don't carry over.
  return active ? <CallScreen key={active.session.callId} props={props} active={active} /> : null;
}

interface CallScreenProps {
  props: NativeImCallOverlayProps;
  active: NativeImActiveCall;
}

/**
 * Kept apart from the exported component so that its hooks run only while there is a call.
 */
function CallScreen({ props, active }: CallScreenProps) {
  const { call, other, currentUserId } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  const brand = useBrandTokens();
  const controller = useCallScreen(props);
  const { isInSmallWindow } = controller;
  // An estimate until the header's first layout: with a top inset of 44, the pictures begin with
  // 100 kept clear.
  const [headerHeight, setHeaderHeight] = useState(insets.top + 56);
  // Leaves out the root's bottom padding, which is added when the pictures get it: controls of 200
  // over a bottom inset of 34 give 200 + 46 = 246. In the small window neither part is mounted to
  // be measured, so both heights keep their last values.
  const [controlsHeight, setControlsHeight] = useState(0);
  const screen = resolveCallScreen(call, currentUserId, controller.isAnswering);
  // Stands after the hooks, whose order must not change between renders.
  if (!screen) return null;
  const bottom = insets.bottom + 12;
  // A lost partner takes precedence over the call's own error; only one of them is shown.
  const error = call.isOtherGone ? t('social.callReconnecting') : call.error;
  return (
    <>
      <Layer
        name="dialog"
        onDismiss={() => {
          // Dismissing the layer never declines an incoming call. In the other stages it asks
          // first, even before the call is connected, where the hang-up button ends it at once.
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
                hasOwnPicture={call.cameraEnabled && !isInSmallWindow}
                hasOtherPicture={call.remoteVideoAvailable}
                isOtherCameraOff={call.remoteCameraOff}
                top={headerHeight}
                bottom={controlsHeight + bottom}
              />
              {isInSmallWindow ? null : (
                <VideoHeader
                  active={active}
                  name={other.name}
                  error={error}
                  top={insets.top}
                  onHeight={setHeaderHeight}
                />
              )}
            </>
          ) : (
            <CallIdentity
              active={active}
              other={other}
              isCameraOff={screen.isVideoCall && call.remoteCameraOff}
              error={error}
            />
          )}
          {isInSmallWindow ? null : (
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
                onMinimize={screen.showsVideo ? controller.minimize : undefined}
              />
            </View>
          )}
        </View>
        {/* A finger may be on its way to what was here: the call comes when it likes. */}
        <DoubleTapShield />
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
  /**
   * The safe area's top inset. The header adds 8 to it as padding, so its measured height already
   * contains the inset and the pictures need not add it again.
   */
  top: number;
  /** It grows with what it has to say. */
  onHeight: (height: number) => void;
}

/** Lies over the pictures, whatever their colours. */
function VideoHeader({ active, name, error, top, onHeight }: VideoHeaderProps) {
  const t = useT();
  return (
    <View
      pointerEvents="none"
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.callHeader, { paddingTop: top + 8, backgroundColor: '#00000080' }]}
    >
      <Text accessibilityRole="header" bold numberOfLines={1} style={{ color: '#ffffff' }}>
        {name}
      </Text>
      <Text size="xs" style={{ color: '#ffffffcc' }}>
        {t(callStateText(active.stage, active.mediaType))}
      </Text>
      {error ? (
        <Text role="alert" size="sm" className="text-center" style={{ color: '#ffffff' }}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}
