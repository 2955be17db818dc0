/*
 * Shows a modal dialog in which a finished recording can be played, discarded or sent. A
 * `PreviewPlayback` tied to the recording's uri holds the playing state, and the component renders
 * from its store. Layout effects open that playback and tell it whether it may play, which depends
 * on focus, availability, the operation scope and `sending`. Cancel and send both pause the sound
 * before they reach the owner, who does the actual work.
 */
import Send from 'lucide-react-native/icons/send-horizontal';
import X from 'lucide-react-native/icons/x';
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ImAttachment } from '@/im/model/attachmentPolicy';
import { useNativeImPlaybackAvailability } from '@/im/rtc/playbackGuard';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { CardAction } from './CardAction';
import { PreviewPlayback } from './PreviewPlayback';
import { PreviewTrack } from './PreviewTrack';

interface VoicePreviewProps {
  preview: ImAttachment;
  sending: boolean;
  onCancel: () => void;
  onSend: () => void;
}

/** A finished recording, to be heard before it goes out. */
export function VoicePreview({ preview, sending, onCancel, onSend }: VoicePreviewProps) {
  // An attachment without a duration shows a total of 0″.
  const { uri, duration = 0 } = preview;
  const t = useT();
  const { overlayScrim, errorAccent } = useBrandTokens();
  const isFocused = useNativeImSceneFocus();
  const isAvailable = useNativeImPlaybackAvailability();
  const isCurrent = useNativeImOperationScope(`voice-preview:${uri}`);
  // Bound to the uri, since a `PreviewPlayback` loads just the one file it was constructed with.
  const playback = useScopedObject(uri, () => new PreviewPlayback(uri));
  const { isPlaying, currentTime, hasFailed } = useSyncExternalStore(
    playback.subscribe,
    playback.getState,
  );
  // Sending takes the permission away, so sound that still plays stops as soon as `sending` turns
  // true.
  const isAllowed = isFocused && isAvailable && !sending;
  // Stays above the effect with `allow`: effects run in order, and `allow` may pause, which needs
  // the player that `open` creates. The function `open` returns serves as the cleanup.
  useLayoutEffect(() => playback.open(), [playback]);
  // Runs again when a part of the answer changes, and pauses at once if it is now no. `isAllowed`
  // is fixed by the render, while `isCurrent` is asked anew at each check.
  useLayoutEffect(
    () => playback.allow(() => isAllowed && isCurrent()),
    [playback, isAllowed, isCurrent],
  );

  // Builds a press handler. The pause comes first because the action may remove this dialog or the
  // file it plays.
  const leaveWith = (action: () => void) => () => {
    playback.pause();
    action();
  };
  // While sending there is no dismiss handler and both actions are disabled, so the dialog can't
  // be left through them halfway.
  return (
    <Layer name="dialog" onDismiss={sending ? undefined : leaveWith(onCancel)}>
      <View style={[styles.screen, { backgroundColor: overlayScrim }]}>
        <Box
          accessibilityViewIsModal
          className="w-[320px] max-w-full gap-[10px] rounded-[18px] border border-brand-primary-border/[0.42] bg-brand-page-bg px-[18px] py-[22px]"
          style={styles.card}
        >
          <Text
            accessibilityRole="header"
            className="text-center font-semibold"
            style={styles.title}
          >
            {t('social.voicePreviewTitle')}
          </Text>
          <PreviewTrack
            isPlaying={isPlaying}
            currentTime={currentTime}
            duration={duration}
            isDisabled={sending || hasFailed || !isAvailable}
            onToggle={playback.toggle}
          />
          {hasFailed ? (
            <Text role="alert" selectable size="sm" style={{ color: errorAccent }}>
              {`${t('social.mediaPlaybackFailed')} · APP-VOICE-001`}
            </Text>
          ) : null}
          <View style={styles.actions}>
            <CardAction
              icon={X}
              label={t('social.voicePreviewCancel')}
              disabled={sending}
              onPress={leaveWith(onCancel)}
            />
            <CardAction
              isMain
              icon={Send}
              label={t(sending ? 'social.voicePreviewSending' : 'social.voicePreviewSend')}
              busy={sending}
              disabled={sending}
              onPress={leaveWith(onSend)}
            />
          </View>
        </Box>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  card: { boxShadow: '0 12px 22px rgba(0,0,0,0.24)' },
  title: { fontSize: 17, lineHeight: 23 },
  actions: { flexDirection: 'row', gap: 10 },
});
