/*
 * Draws two separate things from the recorder's state: a card while a recording is prepared or
 * runs, and a preview once there is something to send. It keeps nothing itself; cancelling and
 * sending go back to the recorder, whose next state decides what stays on the screen.
 */
import '@/ui/i18n/messages/messagingVoice';
import { StyleSheet, View } from 'react-native';
import { FeatureErrorBoundary } from '@/ui/errors/FeatureErrorBoundary';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { RecordingCard } from './voice/RecordingCard';
import type { NativeImVoiceRecorder } from './voice/types';
import { VoicePreview } from './voice/VoicePreview';

/** What stands over the chat while somebody speaks, and until that is sent. */
export function NativeImVoiceOverlays({ voice }: { voice: NativeImVoiceRecorder }) {
  // `preparing` alone already brings up the card, so the user sees something before the recording
  // runs.
  const { recording, preparing, durationSeconds, preview, sendingPreview } = voice;
  // Touches pass through the card's whole screen, as `pointerEvents` is "none". If the preview
  // fails to draw, dismissing the error discards it just as cancelling does.
  return (
    <>
      {recording || preparing ? (
        <Layer name="dialog" isModal={false}>
          {/* The button that ends the recording lies beneath. */}
          <View pointerEvents="none" style={styles.screen}>
            <RecordingCard preparing={preparing} durationSeconds={durationSeconds} />
          </View>
        </Layer>
      ) : null}
      {preview ? (
        <FeatureErrorBoundary
          inline
          code="APP-VOICE-001"
          resetKey={preview.uri}
          onDismiss={voice.discardPreview}
        >
          <VoicePreview
            preview={preview}
            sending={sendingPreview}
            onCancel={() => void voice.discardPreview()}
            onSend={() => void voice.sendPreview()}
          />
        </FeatureErrorBoundary>
      ) : null}
    </>
  );
}

/**
 * Fills the layer to centre the card, and keeps it 16 px from the edges.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
});
