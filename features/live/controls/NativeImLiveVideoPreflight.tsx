/*
 * Lays a start screen over a camera preview, with a way out at the top and the device controls and
 * start button at the bottom. It keeps no state: readiness, start phase and device settings come
 * in as props, and presses go out through the handlers. Work in progress and missing readiness
 * together decide what can be pressed.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveStage';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { LiveStart } from '../room/liveRoomPresentation';
import { LiveStartProgress } from '../stage/seats/NativeImLiveRoomStage';
import { liveRoomIcons as icons } from './liveRoomIcons';
import { PreviewControl } from './PreviewControl';

interface NativeImLiveVideoPreflightProps {
  topInset: number;
  bottomInset: number;
  /**
   * While false, the device controls and the start button are off and progress takes the place of
   * the hint.
   */
  ready: boolean;
  /**
   * Undefined means that no start is under way; any phase counts as busy.
   */
  startingPhase?: LiveStart['phase'];
  microphoneEnabled: boolean;
  cameraEnabled: boolean;
  localMirror: boolean;
  beautyEnabled?: boolean;
  /**
   * Blocks presses as a start phase does, but does not bring up the progress: when ready, the hint
   * stays.
   */
  mediaBusy: boolean;
  /**
   * Null, undefined and an empty text show nothing. Otherwise it stands above the hint or progress
   * and has the alert role.
   */
  error?: string | null;
  onCancel: () => unknown;
  onToggleMicrophone: () => unknown;
  onToggleCamera: () => unknown;
  onSwitchCamera: () => unknown;
  onToggleMirror: () => unknown;
  /**
   * Without it the beauty control is left out altogether.
   */
  onToggleBeauty?: () => unknown;
  onStart: () => unknown;
}

/** Over the host's own camera, before anybody else sees it. */
export function NativeImLiveVideoPreflight(props: NativeImLiveVideoPreflightProps) {
  const { ready, startingPhase, error } = props;
  const t = useT();
  // Cancelling is blocked only when the preview is both busy and ready. With ready false and
  // mediaBusy true the close button still works, so the host can leave while the preview is being
  // prepared.
  const isBusy = startingPhase !== undefined || props.mediaBusy;
  // The empty view at the end of the header is as wide as the close button, 44, which keeps the
  // title in the middle.
  return (
    <View style={[StyleSheet.absoluteFill, styles.overlay]}>
      <View style={[styles.header, { paddingTop: props.topInset + 6 }]}>
        <Shade alphas={[0.9, 0.9, 0]} locations={[0, 0.6, 1]} />
        <Pressable
          accessibilityLabel={t('social.livePreviewCancel')}
          disabled={isBusy && ready}
          onPress={() => props.onCancel()}
          style={[styles.close, { opacity: isBusy && ready ? 0.5 : 1 }]}
        >
          <Icon as={icons.X} size={22} />
        </Pressable>
        <View style={styles.title}>
          <Text accessibilityRole="header" bold>
            {t('social.livePreviewTitle')}
          </Text>
          <Text size="xs" className="text-fg-secondary">
            {t('social.livePreviewOnlyYou')}
          </Text>
        </View>
        <View style={styles.close} />
      </View>
      <View style={[styles.footer, { paddingBottom: props.bottomInset + 12 }]}>
        <Shade alphas={[0, 0.92, 0.92]} locations={[0, 0.2, 1]} />
        {error ? (
          <Text size="sm" role="alert" className="text-center text-error-500">
            {error}
          </Text>
        ) : null}
        {ready && !startingPhase ? (
          <Text size="sm" className="text-center text-fg-secondary">
            {t('social.livePreviewHint')}
          </Text>
        ) : (
          <LiveStartProgress starting={{ mode: 'video', phase: startingPhase ?? 'preparing' }} />
        )}
        <PreviewControls {...props} isOff={!ready || isBusy} />
        <AppButton
          text={t('social.liveStartVideo')}
          leadingIcon={<Icon as={icons.Video} size={18} color="#ffffff" />}
          loading={isBusy}
          disabled={!ready || isBusy}
          onPress={() => void props.onStart()}
        />
      </View>
    </View>
  );
}

interface ShadeProps {
  /**
   * Paired with locations by position. The header's 0.9, 0.9, 0 at 0, 0.6, 1 stays dark enough for
   * text over the upper 60% of its height and then fades out; the footer rises to 0.92 within its
   * first fifth and stays there.
   */
  alphas: readonly [number, number, number];
  locations: readonly [number, number, number];
}

/** Behind texts, however tall they are: the picture below may have any colour. */
function Shade({ alphas: [top, middle, bottom], locations }: ShadeProps) {
  // The page's own background keeps the texts readable in the theme's colours. The gradient must
  // come before the texts among its siblings to lie behind them, and it lets touches through.
  const { pageBg } = useBrandTokens();
  const shade = (alpha: number) => rgbaFromHex(pageBg, alpha);
  return (
    <LinearGradient
      pointerEvents="none"
      colors={[shade(top), shade(middle), shade(bottom)]}
      locations={locations}
      style={StyleSheet.absoluteFill}
    />
  );
}

/**
 * One flag from the parent turns off the whole row. The microphone, camera and beauty labels name
 * what a press will do, while the mirror label names the present state.
 */
function PreviewControls(props: NativeImLiveVideoPreflightProps & { isOff: boolean }) {
  const { isOff, microphoneEnabled, cameraEnabled, localMirror, beautyEnabled = false } = props;
  const t = useT();
  const { safetyAccent, textSecondary } = useBrandTokens();
  // Switching, mirroring and beauty need a picture, so a camera that is off disables them too. The
  // camera's own button follows isOff alone, or the camera could not be turned on again.
  const isPictureOff = isOff || !cameraEnabled;
  const mirrored = t(localMirror ? 'social.liveMirrorOn' : 'social.liveMirrorOff');
  return (
    <View style={styles.controls}>
      <PreviewControl
        icon={microphoneEnabled ? icons.Mic : icons.MicOff}
        label={t(microphoneEnabled ? 'social.liveMute' : 'social.liveUnmute')}
        active={microphoneEnabled}
        disabled={isOff}
        onPress={props.onToggleMicrophone}
      />
      <PreviewControl
        icon={cameraEnabled ? icons.Camera : icons.CameraOff}
        label={t(cameraEnabled ? 'social.liveCameraOff' : 'social.liveCameraOn')}
        active={cameraEnabled}
        disabled={isOff}
        onPress={props.onToggleCamera}
      />
      <PreviewControl
        active
        icon={icons.RefreshCw}
        label={t('social.liveSwitchCamera')}
        disabled={isPictureOff}
        onPress={props.onSwitchCamera}
      />
      <PreviewControl
        icon={icons.FlipHorizontal2}
        label={`${t('social.livePreviewMirror')} · ${mirrored}`}
        active={localMirror}
        color={localMirror ? safetyAccent : textSecondary}
        disabled={isPictureOff}
        onPress={props.onToggleMirror}
      />
      {props.onToggleBeauty ? (
        <PreviewControl
          icon={icons.Sparkles}
          label={t(beautyEnabled ? 'social.liveBeautyOff' : 'social.liveBeautyOn')}
          active={beautyEnabled}
          color={beautyEnabled ? safetyAccent : textSecondary}
          disabled={isPictureOff}
          onPress={props.onToggleBeauty}
        />
      ) : null}
    </View>
  );
}

/**
 * The overlay pushes header and footer to opposite ends, leaving the picture free between them.
 * The large inner paddings, 28 below the header and 48 above the footer, give the shades room to
 * fade.
 */
const styles = StyleSheet.create({
  overlay: { zIndex: 4, justifyContent: 'space-between' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 10,
    paddingBottom: 28,
  },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, alignItems: 'center' },
  footer: { gap: 14, paddingHorizontal: 16, paddingTop: 48 },
  controls: { flexDirection: 'row', alignItems: 'flex-start', gap: 4 },
});
