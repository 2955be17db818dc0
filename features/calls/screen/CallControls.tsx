/*
 * Lays out the controls of the call screen: a fold toggle while video is shown, a scrolling part
 * with the video upgrade and the switches, and the row that ends or accepts the call. What appears
 * depends on the flags of the screen state, while the on and off looks come from the call itself.
 * Presses go straight to the handlers passed in; the only state kept here is whether the switches
 * are folded.
 */
import Camera from 'lucide-react-native/icons/camera';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Mic from 'lucide-react-native/icons/mic';
import MicOff from 'lucide-react-native/icons/mic-off';
import Phone from 'lucide-react-native/icons/phone';
import PhoneOff from 'lucide-react-native/icons/phone-off';
import PictureInPicture from 'lucide-react-native/icons/picture-in-picture-2';
import SwitchCamera from 'lucide-react-native/icons/switch-camera';
import Video from 'lucide-react-native/icons/video';
import VideoOff from 'lucide-react-native/icons/video-off';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { NativeImCallOverlayProps } from '../call/callState';
import { OUTPUT_LOOKS } from './AudioOutputSheet';
import { CallButton } from './CallButton';
import type { CallScreenState } from './callScreenState';
import { styles } from './callScreenStyles';
import { VideoUpgrade } from './VideoUpgrade';

interface CallControlsProps {
  /**
   * Carries the call's current values and the handlers of its switches. The handlers below concern
   * the screen around them.
   */
  props: NativeImCallOverlayProps;
  screen: CallScreenState;
  /**
   * Offered only while the call is incoming, and disabled together with the switches.
   */
  onAccept: () => void;
  /**
   * Serves both declining and hanging up; only the label differs. Its button is never disabled, so
   * a call can be ended even while the other controls are locked.
   */
  onHangup: () => void;
  /**
   * Opens the choice of outputs, which isn't offered while the call is still incoming.
   */
  onOpenOutputs: () => void;
  /** Missing where the phone can't show the call in a small window. */
  onMinimize?: () => void;
}

/** All switches of a call. Over pictures they fold into one row. */
export function CallControls({ props, screen, ...actions }: CallControlsProps) {
  const t = useT();
  const brand = useBrandTokens();
  const [isFolded, setFolded] = useState(false);
  // Folding counts only while video is shown. When the pictures go, the switches come back, since
  // the toggle that could unfold them is gone too. The choice itself is kept, so the switches fold
  // again when the pictures return.
  const folds = screen.showsVideo && isFolded;
  // The row for ending and accepting stands outside the scroll view and the fold, so it stays in
  // reach however many switches there are. The video upgrade is outside the fold as well, so
  // folding doesn't hide it.
  return (
    <View style={[styles.callControls, { backgroundColor: brand.cancelSurface }]}>
      {screen.showsVideo ? (
        <Pressable
          aria-expanded={!folds}
          style={styles.callControlsToggle}
          onPress={() => setFolded(!folds)}
        >
          <Icon as={folds ? ChevronUp : ChevronDown} size={18} />
          <Text size="sm">{t(folds ? 'social.callShowControls' : 'social.callHideControls')}</Text>
        </Pressable>
      ) : null}
      <ScrollView style={styles.callControlsScroll}>
        <VideoUpgrade props={props} screen={screen} />
        {folds ? null : <CallSwitches props={props} screen={screen} {...actions} />}
      </ScrollView>
      <View style={[styles.callEndControls, { borderTopColor: brand.sheetBorder }]}>
        <CallButton
          prominent
          icon={PhoneOff}
          label={t(screen.isIncoming ? 'social.callDecline' : 'social.callHangup')}
          color="#D92D3A"
          foreground="#ffffff"
          onPress={actions.onHangup}
        />
        {screen.isIncoming ? (
          <CallButton
            prominent
            icon={screen.isVideoCall ? Video : Phone}
            label={t('social.callAccept')}
            color="#1A8F4C"
            foreground="#ffffff"
            disabled={screen.isDisabled}
            onPress={actions.onAccept}
          />
        ) : null}
      </View>
    </View>
  );
}

/**
 * Rendered only while unfolded. It holds no state, so folding loses nothing.
 */
function CallSwitches(input: CallControlsProps) {
  // onMinimize may be undefined, and then its button is left out altogether rather than disabled.
  const { props, screen, onOpenOutputs, onMinimize } = input;
  const { call } = props;
  const t = useT();
  const brand = useBrandTokens();
  const { inverse } = useTextTokens();
  // Shared by all buttons of the grid. Those that just act spread it as it is and have no checked
  // value, so they are announced as buttons and not as switches.
  const look = { grid: true, disabled: screen.isDisabled, borderColor: brand.sheetBorder };
  // Takes whether the function is on, which for playback is the opposite of the stored flag:
  // playbackMuted true gives isOn false. When off, the foreground is undefined, so the button
  // falls back to the theme's text colour.
  const switchLook = (isOn: boolean) => ({
    ...look,
    checked: isOn,
    color: isOn ? brand.accentHighlight : brand.actionSurface,
    foreground: isOn ? inverse : undefined,
  });
  // Microphone and playback are there for each call, the camera only for video calls. Switching
  // between cameras also needs the camera to be on. An audioOutput of null takes the icon of
  // 'default'.
  return (
    <View style={styles.callControlsBody}>
      <CallButton
        {...switchLook(call.microphoneEnabled)}
        icon={call.microphoneEnabled ? Mic : MicOff}
        label={t('social.callMicrophone')}
        onPress={props.onToggleMicrophone}
      />
      {screen.isVideoCall ? (
        <CallButton
          {...switchLook(call.cameraEnabled)}
          icon={call.cameraEnabled ? Video : VideoOff}
          label={t('social.callCamera')}
          onPress={props.onToggleCamera}
        />
      ) : null}
      <CallButton
        {...switchLook(!call.playbackMuted)}
        icon={call.playbackMuted ? VolumeX : Volume2}
        label={t('social.callPlayback')}
        onPress={props.onTogglePlaybackMute}
      />
      {screen.isIncoming ? null : (
        <CallButton
          {...look}
          icon={OUTPUT_LOOKS[call.audioOutput ?? 'default'].icon}
          label={t('social.callAudioOutput')}
          color={brand.actionSurface}
          onPress={onOpenOutputs}
        />
      )}
      {screen.isVideoCall && call.cameraEnabled ? (
        <CallButton
          {...look}
          icon={SwitchCamera}
          label={t('social.callSwitchCamera')}
          color={brand.actionSurface}
          onPress={props.onSwitchCamera}
        />
      ) : null}
      {screen.mayAskForVideo ? (
        <CallButton
          {...look}
          icon={Camera}
          label={t('social.callRequestVideo')}
          color={brand.actionSurface}
          onPress={props.onRequestVideoUpgrade}
        />
      ) : null}
      {onMinimize ? (
        <CallButton
          {...look}
          icon={PictureInPicture}
          label={t('social.callMinimize')}
          color={brand.actionSurface}
          onPress={onMinimize}
        />
      ) : null}
    </View>
  );
}
